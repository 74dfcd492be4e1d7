/** Whether a list can be pulled down for newer content. */
export const canPullToRefresh: boolean = true;
