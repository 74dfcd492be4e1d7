import type { Coach, TalkSession } from '../aiTalkApi';

type CoachPanelInput = { session: TalkSession | null; roles: Coach[]; selectedRoleId: Coach['roleId'] };

/** Title and content of the panel in which the learner chooses a coach. */
export const getCoachPanelState = ({ session, roles }: CoachPanelInput) => ({
  title: session?.status === 'active' ? '切换 AI 助教' : '选择你的 AI 教练',
  roles,
  isSelectable: true,
});
