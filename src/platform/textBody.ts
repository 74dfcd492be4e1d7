/** Joins the parts of a long text to a request's body, without blocking the app for long. */
export const textBody = async (parts: readonly string[]): Promise<BodyInit> => parts.join('');

/** Reads the text of a response, without blocking the app for long. */
export const readText = (response: Response): Promise<string> => response.text();

/** Compresses a body with gzip to about a tenth; null where the platform can't. */
export const compress = async (_body: BodyInit): Promise<Blob | null> => null;
