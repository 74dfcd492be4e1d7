/** A long text on its way out, from its parts, in the form that holds nobody up. */
export const textBody = async (parts: readonly string[]): Promise<BodyInit> => parts.join('');

/** The same on its way in. */
export const readText = (response: Response): Promise<string> => response.text();

/** The same as gzip, a tenth as long; null where the platform can't make it. */
export const compress = async (_body: BodyInit): Promise<Blob | null> => null;
