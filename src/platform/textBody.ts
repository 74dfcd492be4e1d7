/** Joins all parts at once. A browser does it step by step, so that the page stays responsive. */
export const textBody = async (parts: readonly string[]): Promise<BodyInit> => parts.join('');

export const readText = (response: Response): Promise<string> => response.text();

/** Returns null if the platform can't compress. */
export const compress = async (_body: BodyInit): Promise<Blob | null> => null;
