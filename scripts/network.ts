import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import { Advice } from './programs.ts';

/** Reads "--port 8000" and makes sure that nobody sits there yet. */
export async function freePort(text: string, count = 1): Promise<number> {
  const port = Number(text);
  if (!Number.isInteger(port) || port < 1 || port + count > 65_536)
    throw new Advice(`--port needs a number, not "${text}".`);
  for (let next = port; next < port + count; next++) {
    if (await isTaken(next)) {
      throw new Advice(
        `Port ${next} is taken, perhaps by another Lexivo. End that program, or add: -- --port ${port + 10}`,
      );
    }
  }
  return port;
}

function isTaken(port: number): Promise<boolean> {
  const server = createServer();
  return new Promise((answer) => {
    server.once('error', () => answer(true));
    server.listen(port, '127.0.0.1', () => server.close(() => answer(false)));
  });
}

/** The address under which phones on the same network find this machine. */
export function ownAddress(): string {
  // Bridges of containers and virtual machines lead nowhere for a phone.
  const address = Object.entries(networkInterfaces())
    .filter(([name]) => !/^(br-|docker|veth|vbox|virbr|vmnet)/i.test(name))
    .flatMap(([, interfaces = []]) => interfaces.map(({ address }) => address))
    .find((address) => /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\./.test(address));
  if (!address) throw new Advice('This machine is in no home or office network where a phone could find it.');
  return address;
}
