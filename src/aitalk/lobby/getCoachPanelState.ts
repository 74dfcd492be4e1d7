import type { Coach, TalkSession } from '../aiTalkApi';

type CoachPanelInput = { session: TalkSession | null; roles: Coach[]; selectedRoleId: Coach['roleId'] };

/** The panel of coaches: before a conversation it chooses one, during a conversation it switches to another. */
export const getCoachPanelState = ({ session, roles }: CoachPanelInput) => ({
  title: session?.status === 'active' ? '切换 AI 助教' : '选择你的 AI 助教',
  roles,
  isSelectable: true,
});
