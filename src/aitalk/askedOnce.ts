/**
 * Remembers addresses by their key: each is asked for once, however many want it. Without an answer the next one asks
 * again.
 */
export function createAskedOnce() {
  const answers = new Map<string, Promise<string>>();
  return (key: string, ask: () => Promise<string>): Promise<string> => {
    const known = answers.get(key);
    if (known) return known;
    const asked = ask();
    answers.set(key, asked);
    const forget = () => void answers.delete(key);
    asked.then((address) => address || forget(), forget);
    return asked;
  };
}
