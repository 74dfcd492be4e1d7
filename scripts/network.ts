import { createSocket } from 'node:dgram';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import { Advice } from './programs.ts';

/** Gives the port in `text`, and refuses it unless `count` ports, starting with it, are free. */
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

/** Phones can't reach this machine through virtual machines, containers and VPNs. */
const VIRTUAL_INTERFACES = /^(br-|docker|veth|vbox|virtualbox|virbr|vmnet|vmware|tap|openvpn)/i;
const VPN_MAC_ADDRESS = '00:00:00:00:00:00';
const HOME_OR_OFFICE = /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\./;

/** If this machine is in several networks, the one with the internet counts. */
export function findOwnAddress(
  interfaces: ReturnType<typeof networkInterfaces>,
  toInternet: string,
): string | undefined {
  const addresses = Object.entries(interfaces)
    .filter(([name]) => !VIRTUAL_INTERFACES.test(name))
    .flatMap(([, own = []]) => own.filter(({ mac }) => mac !== VPN_MAC_ADDRESS).map(({ address }) => address))
    .filter((address) => HOME_OR_OFFICE.test(address));
  return addresses.find((address) => address === toInternet) ?? addresses[0];
}

/** Phones on the same network find this machine by this address. */
export async function ownAddress(): Promise<string> {
  const address = findOwnAddress(networkInterfaces(), await addressUsedForInternet());
  if (!address) throw new Advice('This machine is in no home or office network where a phone could find it.');
  return address;
}

async function addressUsedForInternet(): Promise<string> {
  const socket = createSocket('udp4');
  try {
    socket.connect(9, '198.51.100.1'); // a public address that is reserved for examples
    await once(socket, 'connect');
    return socket.address().address;
  } catch {
    return ''; // no network
  } finally {
    socket.close();
  }
}
