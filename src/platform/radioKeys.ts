// Nothing to do: Android moves the focus with the arrow keys by itself. radioKeys.web.ts does it in browsers.
export {};
