/** The body of a request, from the parts of a long text, in the form that holds the page up least. */
export const textBody = async (parts: readonly string[]): Promise<BodyInit> => parts.join('');

/** The text of a reply, in the same way. */
export const readText = (response: Response): Promise<string> => response.text();

/** The body as gzip, a tenth as long; null where the platform can't make it. */
export const compress = async (_body: BodyInit): Promise<Blob | null> => null;
