import type { Coach, TalkSession } from '../aiTalkApi';

type CoachPanelInput = { session: TalkSession | null; roles: Coach[]; selectedRoleId: Coach['roleId'] };

/** During a conversation a coach takes over, before it one is chosen. Both can be done at any time. */
export const getCoachPanelState = ({ session, roles }: CoachPanelInput) => ({
  title: session?.status === 'active' ? '切换 AI 助教' : '选择你的 AI 助教',
  roles,
  isSelectable: true,
});
