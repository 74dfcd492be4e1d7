// Android itself moves the focus between radio buttons with the arrow keys.
export {};
