import { createSocket } from 'node:dgram';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import { Advice } from './programs.ts';

/** Reads the option `--port`, and throws if the port is taken. `count`: how many ports in a row have to be free. */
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

/** Network interfaces of virtual machines and containers, through which no phone reaches this machine. */
const VIRTUAL = /^(br-|docker|veth|vbox|virtualbox|virbr|vmnet|vmware|tap|openvpn)/i;
/** The MAC address of a VPN's network interface. */
const NO_HARDWARE = '00:00:00:00:00:00';
const HOME_OR_OFFICE = /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\./;

/** This machine's address in a home or office network. Of several, the one that leads to the internet. */
export function findOwnAddress(
  interfaces: ReturnType<typeof networkInterfaces>,
  toInternet: string,
): string | undefined {
  const addresses = Object.entries(interfaces)
    .filter(([name]) => !VIRTUAL.test(name))
    .flatMap(([, own = []]) => own.filter(({ mac }) => mac !== NO_HARDWARE).map(({ address }) => address))
    .filter((address) => HOME_OR_OFFICE.test(address));
  return addresses.find((address) => address === toInternet) ?? addresses[0];
}

/** The address under which phones on the same network find this machine. */
export async function ownAddress(): Promise<string> {
  const address = findOwnAddress(networkInterfaces(), await addressToInternet());
  if (!address) throw new Advice('This machine is in no home or office network where a phone could find it.');
  return address;
}

/**
 * The address from which this machine reaches the internet. Connecting a UDP socket finds it without sending anything.
 */
async function addressToInternet(): Promise<string> {
  const socket = createSocket('udp4');
  try {
    socket.connect(9, '198.51.100.1'); // any public address would do; this one is reserved for examples
    await once(socket, 'connect');
    return socket.address().address;
  } catch {
    return ''; // no network
  } finally {
    socket.close();
  }
}
