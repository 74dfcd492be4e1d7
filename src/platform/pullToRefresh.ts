/** Whether lists can be pulled down to refresh them. */
export const canPullToRefresh: boolean = true;
