/** Simultaneous requests for an address become one. Failures and empty addresses aren't kept. */
export function createAddressCache() {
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
