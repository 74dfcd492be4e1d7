import { crc32, deflateSync } from 'node:zlib';
import sharp from 'sharp';

export const MADE_BY = 'Phone 2000 Pro';

/** A photo with a GPS location, which must be rotated to stand upright. */
export const takePhoto = (): Promise<Buffer> =>
  sharp({ create: { width: 3000, height: 1500, channels: 3, background: '#48a' } })
    .withExif({
      IFD0: { Model: MADE_BY },
      IFD3: {
        GPSLatitudeRef: 'N',
        GPSLatitude: '39/1 54/1 26/1',
        GPSLongitudeRef: 'E',
        GPSLongitude: '116/1 23/1 51/1',
      },
    })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();

/** What `look` returns for the converted photo: width, height, and `undefined` instead of metadata. */
export const sizeWithin = (side: number) => [side / 2, side, undefined];

function chunk(type: string, content: Uint8Array): Buffer {
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)];
  const body = Buffer.concat([Buffer.from(type), content]);
  length.writeUInt32BE(content.length);
  checksum.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, checksum]);
}

/** A black PNG of 31 KB that takes a gigabyte of memory when it's decoded. */
export function makeBomb(side = 16_000): Buffer {
  const head = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0]); // one bit for each pixel
  head.writeUInt32BE(side, 0);
  head.writeUInt32BE(side, 4);
  const rows = deflateSync(Buffer.alloc(side * (1 + side / 8)));
  const begin = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1');
  return Buffer.concat([begin, chunk('IHDR', head), chunk('IDAT', rows), chunk('IEND', Buffer.alloc(0))]);
}

export async function look(file: Uint8Array) {
  const { width, height, exif, xmp, orientation } = await sharp(file).metadata();
  return [width, height, exif ?? xmp ?? orientation];
}
