// Android leads the focus with the arrow keys by itself: see radioKeys.web.ts.
export {};
