/** How much larger than asked a text is drawn, though it may not grow: never on Android, where it says so itself. */
export const letterScale = (): number => 1;
