/*
 * Gives findOwnAddress made-up network interfaces, so that the choice of address can be tested
 * without the real network of this machine.
 */
import type { NetworkInterfaceInfo } from 'node:os';
import { expect, test } from 'vitest';
import { findOwnAddress } from './network.ts';

const at = (address: string, mac = '3c:22:fb:00:00:01') => [{ address, mac } as NetworkInterfaceInfo];
const lo = at('127.0.0.1', '00:00:00:00:00:00');
const tun0 = at('10.8.0.2', '00:00:00:00:00:00');
const docker0 = at('172.17.0.1', '02:42:00:00:00:01');

// Each row has the interfaces, the address used for the internet, and the expected one. With cable
// and Wi-Fi, the internet decides; with '' nothing matches, so the first address left after
// dropping docker0 is taken.
test.each([
  ['at home', { lo, wlan0: at('192.168.1.5') }, '192.168.1.5', '192.168.1.5'],
  ['with a VPN, which all goes through', { lo, tun0, wlan0: at('192.168.1.5') }, '10.8.0.2', '192.168.1.5'],
  ['with a cable as well', { eth0: at('10.1.1.5'), wlan0: at('192.168.1.5') }, '192.168.1.5', '192.168.1.5'],
  ['without the internet, beside containers', { docker0, eth0: at('172.20.1.5') }, '', '172.20.1.5'],
  ['in no network but a VPN', { lo, tun0 }, '10.8.0.2', undefined],
])('%s a phone finds this machine', (_where, interfaces, toInternet, found) =>
  expect(findOwnAddress(interfaces, toInternet)).toBe(found),
);
