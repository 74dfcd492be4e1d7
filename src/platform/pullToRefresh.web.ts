/**
 * Lists in the browser offer no pull gesture for refreshing.
 */
export const canPullToRefresh: boolean = false;
