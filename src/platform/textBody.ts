/** A long text on its way out, in the form that holds nobody up. */
export const textBody = (text: string): BodyInit => text;

/** The same on its way in. */
export const readText = (response: Response): Promise<string> => response.text();
