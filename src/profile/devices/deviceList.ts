/*
 * Turns a reply of uncertain shape into a clean list of devices and then into groups for the page.
 * A search through the nested reply collects whatever could be the list, the best candidate is
 * converted record by record, and repeated ids are dropped. Grouping then settles which single
 * device is the current one and sorts each device by words found in its type and names. The
 * functions keep no state and leave their input unchanged.
 */
import { asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';

// Reads the service's list of devices, whose nesting and field names vary.

export type DeviceItem = {
  /** A unique id within the list. */
  id: string;
  /** The id by which the service signs the device out; "" if the record has none. */
  recordId: string;
  /**
   * Never empty: without any name it is made from the place in the list, such as "设备 1".
   */
  title: string;
  subtitle: string;
  clientType: string;
  clientName: string;
  browserName: string;
  /**
   * At first this is only the reply's own mark, which several records may carry. After
   * buildDeviceGroups at most one device has it.
   */
  isCurrent: boolean;
  /**
   * The record as it came, kept because findCurrent compares further id fields that the item
   * doesn't hold.
   */
  raw: JsonRecord;
};

/**
 * One of these fields is enough for a lone object to pass as a device.
 */
const DEVICE_FIELDS = [
  'deviceId',
  'device_id',
  'appVersion',
  'clientName',
  'clientType',
  'deviceName',
  'deviceModel',
  'deviceType',
  'loginTime',
  'login_time',
  'phoneNumber',
  'platform',
  'userId',
];

/**
 * Bounds the search, so a deeply nested or circular reply can't make it run on without end.
 */
const MAX_DEPTH = 4;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const looksLikeDeviceRecord = (value: unknown): value is JsonRecord =>
  isRecord(value) && DEVICE_FIELDS.some((field) => Object.hasOwn(value, field));

/** Everything in a reply that can be the list of devices, the outermost first. */
function collectDeviceCandidates(value: unknown, depth = 0): object[] {
  if (!isObject(value) || depth > MAX_DEPTH) return [];
  // An array needs only objects inside, whatever their fields. The length is checked because
  // every() is true for an empty array, which would otherwise hide a filled list further on.
  const isCandidate = Array.isArray(value) ? value.length > 0 && value.every(isObject) : looksLikeDeviceRecord(value);
  const inside = Object.values(value).flatMap((child) => collectDeviceCandidates(child, depth + 1));
  return isCandidate ? [value, ...inside] : inside;
}

/** A smaller number is a time in seconds, not in milliseconds. */
const LEAST_MS = 1e11;

/** Formats a time given in seconds or milliseconds. Any other text stays as it is. */
export function normalizeDateText(value: unknown): string {
  if (value === null || value === undefined || value === false || Number.isNaN(value)) return '';
  const text = String(value).trim();
  const time = Number(text);
  // Number("") is 0, so without the first check an empty text would become a date in 1970.
  if (!text || !Number.isFinite(time)) return text;
  // For example, 1700000000 lies below 1e11 and is multiplied by 1000, while 1700000000000 is used
  // as it is. Both give the same moment.
  const date = new Date(time < LEAST_MS ? time * 1000 : time);
  return Number.isNaN(date.getTime()) ? text : date.toLocaleString('zh-CN');
}

const isWeb = (text: string): boolean => /browser|web/.test(text);

function toItem(raw: JsonRecord, index: number): DeviceItem {
  const { deviceName, deviceModel, platform, deviceType } = raw;
  const clientType = firstNonEmpty(raw.clientType, deviceType, platform, raw.type, raw.category);
  const clientName = firstNonEmpty(raw.clientName, deviceName, raw.name, raw.brand, raw.model, deviceModel);
  const browserName = firstNonEmpty(deviceModel, raw.browserName, platform, raw.clientName);
  const said = [clientType, platform, deviceType, raw.clientName, deviceModel].map(toText).join(' ').toLowerCase();
  // For a browser the model says more than the device's name, so it leads: the title becomes "Edge
  // on Chrome". For other devices the given name leads, such as "HUAWEI".
  const names = isWeb(said)
    ? [deviceModel, browserName, deviceName, clientName, clientType]
    : [deviceName, deviceModel, clientName, browserName, clientType];
  // The first filled field wins, from the time of signing in to more general times. A 0 counts as
  // missing here.
  const loginTime =
    raw.loginTime ||
    raw.login_time ||
    raw.lastLoginAt ||
    raw.loginAt ||
    raw.lastActiveAt ||
    raw.updatedAt ||
    raw.timestamp ||
    raw.timestamps;
  // The device's own id is preferred for telling items apart, whereas recordId prefers _id. The
  // two can differ, so don't use one for the other.
  const deviceId = firstNonEmpty(raw.deviceId, raw.device_id, raw.id, raw._id);
  return {
    id: deviceId || String(index),
    recordId: firstNonEmpty(raw._id, deviceId),
    title: firstNonEmpty(...names) || `设备 ${index + 1}`,
    subtitle: [normalizeDateText(loginTime), clientName].filter(Boolean).join(' '),
    clientType,
    clientName,
    browserName,
    isCurrent: Boolean(raw.current || raw.isCurrent || raw.is_current || raw.self),
    raw,
  };
}

export function normalizeDeviceList(reply: unknown): DeviceItem[] {
  const candidates = collectDeviceCandidates(reply);
  // An array is preferred even if a single record was found before it, as in a reply with the
  // current device next to the list. Without an array, the first record alone becomes the list.
  const list = candidates.find(Array.isArray) ?? candidates.slice(0, 1);
  const items = list.map((record: unknown, index: number) => toItem(asRecord(record), index));
  // Keeps the first item of each id, since the page uses the id as the key of a row and to remove
  // a device.
  return items.filter(({ id }, index) => items.findIndex((other) => other.id === id) === index);
}

const normalizeDeviceKey = (value: unknown): string => toText(value).toLowerCase();

export type DeviceGroupKey = 'mobile' | 'browser' | 'desktop';
export type DeviceGroup = { key: DeviceGroupKey; items: DeviceItem[]; count: number };

const GROUP_ORDER: readonly DeviceGroupKey[] = ['mobile', 'browser', 'desktop'];

/** The device's type, name and browser in one text, to search for words such as "android". */
export const kindOf = ({ clientType, clientName, browserName }: DeviceItem): string =>
  [clientType, clientName, browserName].join(' ').toLowerCase();

function resolveDeviceGroupKey(item: DeviceItem): DeviceGroupKey {
  const kind = kindOf(item);
  // Must come before the test for phones: a web session whose clientName is "app" fits both.
  if (isWeb(kind)) return 'browser';
  return /app|mobile|ios|android|iphone|ipad|harmony/.test(kind) ? 'mobile' : 'desktop';
}

function findCurrent(items: readonly DeviceItem[], deviceId: string): DeviceItem | undefined {
  const key = normalizeDeviceKey(deviceId);
  // An empty key matches nothing; otherwise it would equal the missing ids of a record, which are
  // empty as well.
  const isThis = ({ id, raw }: DeviceItem) =>
    key !== '' && [id, raw.deviceId, raw.device_id, raw._id].some((other) => normalizeDeviceKey(other) === key);
  // A match by id comes before the reply's mark, and the mark helps only when no id fits.
  return items.find(isThis) ?? items.find(({ isCurrent }) => isCurrent);
}

/** Groups the devices by kind. The group with the current device comes first. */
export function buildDeviceGroups(items: readonly DeviceItem[], deviceId: string): DeviceGroup[] {
  const current = findCurrent(items, deviceId);
  // Compares by identity, so current must be one of these very items. The copies leave the given
  // items as they were.
  const settled = items.map((item) => ({ ...item, isCurrent: item === current }));
  const groups = GROUP_ORDER.map((key) => {
    const own = settled.filter((item) => resolveDeviceGroupKey(item) === key);
    return { key, items: own, count: own.length };
  }).filter(({ count }) => count > 0);
  const hasCurrent = (group: DeviceGroup) => group.items.some(({ isCurrent }) => isCurrent);
  // Both filters keep the order of GROUP_ORDER. With the current device in the browser group,
  // mobile and browser become browser and mobile.
  return [...groups.filter(hasCurrent), ...groups.filter((group) => !hasCurrent(group))];
}
