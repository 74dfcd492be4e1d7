/*
 * Builds a book cover as an HTML page held in one string. The book's library and path choose a
 * style, its place chooses a palette, and its id seeds the random numbers that vary the drawing,
 * so the same book and place give the same art again. The style's art function returns SVG shapes
 * for the lower part of the page; the title goes above them, cut into words that can't break. A
 * script in the page then shrinks the title until it fits. The order of the random draws matters:
 * one added or moved changes the art that follows it.
 */
import type { Book } from './books.ts';

export const width = 360;
export const height = 500;

type Colours = { paper: string; ink: string; shapes: string[] };
type Style = {
  art: (colours: Colours, random: () => number) => string;
  serif?: boolean;
  colours: Colours[];
};

const styles = {
  blocks: {
    colours: [
      { paper: '#FFF4DC', ink: '#243B6B', shapes: ['#FF7A59', '#FFC145', '#3FB8AF', '#4F7CF7', '#F9A7B0'] },
      { paper: '#E9F6EE', ink: '#1E4D45', shapes: ['#2FA37C', '#FFD15C', '#F2785C', '#7AC7E3', '#1E4D45'] },
      { paper: '#EAF1FF', ink: '#2B2F77', shapes: ['#5B6CF0', '#FF9F68', '#FFD86B', '#57C5B6', '#F47C9B'] },
      { paper: '#FFECEA', ink: '#6B2440', shapes: ['#E8506A', '#FFB55E', '#6B2440', '#6FC3C9', '#F7D9C4'] },
    ],
    // Tiles of 90 by 90 fill the drawing: four columns make 360 and three rows make 270, which
    // match `width` and `ART_HEIGHT`. The forms also have 45 and 90 written into them, so `size`
    // can't be changed alone.
    art: ({ shapes }, random) => {
      const size = 90;
      const draw = (x: number, y: number) => {
        // Taking both colours from one shuffle keeps the form visible, because the two can't be
        // the same entry of the palette.
        const [back, front] = shuffled(shapes, random);
        // The turn is 0, 90, 180 or 270 degrees about the middle of the tile, so the tile still
        // covers its own square.
        const turn = Math.floor(random() * 4) * 90;
        const forms = [
          `<path d="M0 0H${size}A${size} ${size} 0 0 1 0 ${size}Z"/>`,
          `<circle cx="45" cy="45" r="30"/>`,
          `<path d="M0 0H${size}L0 ${size}Z"/>`,
          `<path d="M0 45A45 45 0 0 1 90 45Z"/><path d="M0 90A45 45 0 0 1 90 90Z"/>`,
          `<circle cx="45" cy="45" r="45"/><circle cx="45" cy="45" r="20" fill="${back}"/>`,
        ];
        return `<g transform="translate(${x} ${y}) rotate(${turn} 45 45)"><rect width="${size}" height="${size}" fill="${back}"/><g fill="${front}">${pickOne(forms, random)}</g></g>`;
      };
      return [0, 1, 2].flatMap((row) => [0, 1, 2, 3].map((column) => draw(column * size, row * size))).join('');
    },
  },
  hills: {
    colours: [
      { paper: '#FDEBD3', ink: '#3A2D5C', shapes: ['#F6704F', '#FFB26B', '#C8586C', '#7B4B94', '#3A2D5C'] },
      { paper: '#DDF1F4', ink: '#123C55', shapes: ['#FFC857', '#8ED1C6', '#4FA3A5', '#2E7595', '#123C55'] },
      { paper: '#F3EFD9', ink: '#24472F', shapes: ['#F28D52', '#C9D27E', '#8DB863', '#4B8A55', '#24472F'] },
    ],
    // The order of `shapes` matters here: the first colour is the sun, the others are hills from
    // back to front.
    art: ({ shapes: [sun = '', ...layers] }, random) => {
      const hill = (colour: string, i: number) => {
        // Each hill starts 42 lower than the one before it: 140, 182, 224 and 266 for four
        // colours. Later hills are drawn over earlier ones, so the upper edges of those behind
        // stay in view.
        const y = 140 + i * 42;
        // Each height is moved by -45 up to 45, so the first hill has its points between 95 and
        // 185.
        const [a, b, c] = [random(), random(), random()].map((r) => y + (r - 0.5) * 90);
        // The path runs from -10 to 370 and down to 300, past the edges of the drawing, so that
        // its sides and bottom don't show. The filter `shade` is defined in `coverPage`.
        return `<path filter="url(#shade)" fill="${colour}" d="M-10 ${a}C70 ${(a ?? y) - 70} 110 ${b} 190 ${b}S300 ${(c ?? y) - 60} 370 ${c}V300H-10Z"/>`;
      };
      return `<circle cx="${80 + random() * 200}" cy="95" r="46" fill="${sun}"/>${layers.map(hill).join('')}`;
    },
  },
  orbits: {
    colours: [
      { paper: '#14213D', ink: '#FFFFFF', shapes: ['#FCA311', '#5FA8D3', '#E5E5E5', '#EE6C4D'] },
      { paper: '#2D1E45', ink: '#FFFFFF', shapes: ['#FF8FA3', '#8E7CFF', '#FFD6A5', '#5CE1E6'] },
      { paper: '#0F3D3E', ink: '#FFFFFF', shapes: ['#E2DCC8', '#F1A661', '#63C7B2', '#FFF3B0'] },
    ],
    art: ({ shapes }, random) => {
      // The centre stays between 90 and 270 across and between 110 and 170 down. The larger rings
      // still reach past the drawing and are cut off at its edges.
      const [x, y] = [90 + random() * 180, 110 + random() * 60];
      const rings = [34, 64, 96, 130, 168, 210].map((radius, i) => {
        // There are six rings but four colours in a palette, so the fifth and sixth rings use the
        // first two colours again.
        const colour = shapes[i % shapes.length];
        const angle = random() * Math.PI * 2;
        // Cosine and sine of one angle, times the radius, put the planet exactly on its ring.
        const planet = `<circle cx="${x + radius * Math.cos(angle)}" cy="${y + radius * Math.sin(angle)}" r="${6 + random() * 9}" fill="${colour}"/>`;
        return `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${colour}" stroke-opacity=".55" stroke-width="${i % 2 ? 1.5 : 4}"/>${planet}`;
      });
      return `${rings.join('')}<circle cx="${x}" cy="${y}" r="20" fill="${shapes[0]}"/>`;
    },
  },
  pages: {
    serif: true,
    colours: [
      { paper: '#F5EFE3', ink: '#22304A', shapes: ['#22304A', '#C8553D', '#E0B973', '#8FA9B8'] },
      { paper: '#E8EEE9', ink: '#17403A', shapes: ['#17403A', '#D98E4A', '#A6BFA9', '#F2D5A0'] },
      { paper: '#F4E9E6', ink: '#5A1E2E', shapes: ['#5A1E2E', '#D9745B', '#E9C3A6', '#8C9AA8'] },
    ],
    art: ({ shapes }, random) => {
      // The shuffle decides which colour is the front sheet. The others lie behind it.
      const [front = '', ...behind] = shuffled(shapes, random);
      const sheet = (colour: string, turn: number, text = '') =>
        `<g transform="translate(180 152) rotate(${turn})"><rect filter="url(#shade)" x="-74" y="-104" width="148" height="208" rx="4" fill="${colour}"/>${text}</g>`;
      // The lines are 17 apart, from -52 to 67, measured from the middle of the sheet, which
      // reaches from -104 to 104. The last one has a fixed width of 52, like the end of a
      // paragraph, and takes no random number.
      const lines = Array.from({ length: 8 }, (_, i) => {
        const marked = i === 3;
        return `<rect x="-54" y="${-52 + i * 17}" width="${i === 7 ? 52 : 92 + random() * 16}" height="${marked ? 9 : 4}" fill="#FFFFFF" opacity="${marked ? 0.95 : 0.5}"/>`;
      });
      const title = '<rect x="-54" y="-80" width="62" height="12" fill="#FFFFFF" opacity=".9"/>';
      const lean = random() < 0.5 ? 1 : -1;
      // Sheets are drawn from back to front. With three behind, they are turned by 34, 23 and 12
      // degrees to one side, and the front sheet by 5 degrees to the other.
      return (
        behind.map((colour, i) => sheet(colour, lean * (34 - i * 11))).join('') +
        sheet(front, -lean * 5, title + lines.join(''))
      );
    },
  },
  journey: {
    colours: [
      { paper: '#FBE3C0', ink: '#0B3954', shapes: ['#FF6B4A', '#F9A03F', '#087E8B', '#0B3954'] },
      { paper: '#CFE8F5', ink: '#1B3A6B', shapes: ['#FFD166', '#6FB7E0', '#2F6DB5', '#1B3A6B'] },
      { paper: '#F7D6D0', ink: '#40304F', shapes: ['#FFF1C9', '#F08A7B', '#A2587A', '#40304F'] },
    ],
    art: ({ paper, shapes: [sun, near, sea, ground] }, random) => {
      const x = 70 + random() * 220;
      // Three circles with the same centre get smaller and denser, with opacities of 0.25, 0.6 and
      // 0.95, which makes the sun glow.
      const glow = [92, 70, 48]
        .map((radius, i) => `<circle cx="${x}" cy="190" r="${radius}" fill="${sun}" opacity="${0.25 + i * 0.35}"/>`)
        .join('');
      // The start and end of the flight are chosen as a pair. `to` also places the plane, so the
      // dashed line ends at it.
      const [from, to] = random() < 0.5 ? [30, 300] : [60, 318];
      // The order is from far to near. The sea starts at 190, the height of the sun's centre, and
      // so covers its lower half.
      return `<rect width="360" height="300" fill="${paper}"/>${glow}
        <path d="M0 190L60 150L105 178L170 128L235 182L290 150L360 190V300H0Z" fill="${near}"/>
        <rect y="190" width="360" height="110" fill="${sea}"/>
        <path d="M168 190H192L300 300H60Z" fill="${ground}"/><path d="M180 196V214M180 226V250M180 264V300" stroke="${paper}" stroke-width="5"/>
        <path d="M${from} 120Q${(from + to) / 2} 20 ${to} 62" fill="none" stroke="${ground}" stroke-width="2.5" stroke-dasharray="3 8" stroke-linecap="round"/>
        <path transform="translate(${to} 60) rotate(22)" fill="${ground}" d="M-16 -2L12 -2Q20 0 12 2L-16 2L-20 8L-22 8L-20 0L-22 -8L-20 -8ZM-4 -2L-12 -18H-8L6 -2ZM-4 2L-12 18H-8L6 2Z"/>`;
    },
  },
  city: {
    colours: [
      { paper: '#10243E', ink: '#FFFFFF', shapes: ['#F4B942', '#1E4468', '#2F6690', '#3A7CA5'] },
      { paper: '#23272F', ink: '#FFFFFF', shapes: ['#7BE0AD', '#343B47', '#475063', '#5C677D'] },
      { paper: '#3B1F2B', ink: '#FFFFFF', shapes: ['#FFB38A', '#5A2E3F', '#7A4155', '#98586D'] },
    ],
    // The first colour lights the windows, the others are walls. Five towers, 72 apart, fill the
    // width of 360.
    art: ({ shapes: [light = '', ...walls] }, random) =>
      [0, 72, 144, 216, 288]
        .map((x, i) => {
          // Roofs differ in steps of 22, which is also the distance between rows of windows, so
          // the rows of neighbouring towers line up.
          const top = 60 + Math.floor(random() * 6) * 22;
          // The 33 numbers are cells of a grid with 3 columns and 11 rows: 4 is column 1, row 1.
          // The filter then keeps about 42 in 100 of them as lit windows.
          const windows = Array.from({ length: 33 }, (_, n) => ({ column: n % 3, row: Math.floor(n / 3) }))
            .filter(() => random() < 0.42)
            .map(
              ({ column, row }) =>
                `<rect x="${x + 12 + column * 18}" y="${top + 14 + row * 22}" width="11" height="13" rx="1" fill="${light}" opacity="${0.35 + random() * 0.65}"/>`,
            );
          // A width of 71 leaves a gap of 1 between towers. The last one is 72 wide, so that it
          // reaches the right edge.
          return `<rect x="${x}" y="${top}" width="${i === 4 ? 72 : 71}" height="320" fill="${walls[i % walls.length]}"/>${windows.join('')}`;
        })
        .join(''),
  },
  bubbles: {
    colours: [
      { paper: '#FFE9D6', ink: '#3D2C5E', shapes: ['#FF7F6B', '#6C63FF', '#FFC857', '#3D2C5E'] },
      { paper: '#DFF5EC', ink: '#12463F', shapes: ['#14A38B', '#FF9B71', '#FFE08A', '#12463F'] },
      { paper: '#E6EBFF', ink: '#22306B', shapes: ['#4C6FFF', '#FF8FB1', '#FFD36E', '#22306B'] },
      { paper: '#FDF0C4', ink: '#5A3414', shapes: ['#F28C28', '#2A9D8F', '#E76F51', '#5A3414'] },
    ],
    art: ({ shapes }, random) => {
      // These are three different entries of the palette, so the two bubbles and the circles stand
      // out from each other.
      const [a, b, c] = shuffled(shapes, random);
      const lines = (x: number, y: number, widths: number[]) =>
        widths
          .map(
            (length, i) =>
              `<rect x="${x}" y="${y + i * 20}" width="${length}" height="9" rx="4.5" fill="#FFFFFF" opacity=".85"/>`,
          )
          .join('');
      // One number moves both bubbles, by up to 24: the upper one to the right and the lower one
      // to the left.
      const shift = random() * 24;
      return `<g transform="translate(${shift} 0)"><path fill="${a}" d="M52 44H222A26 26 0 0 1 248 70V122A26 26 0 0 1 222 148H110L72 180V148H52A26 26 0 0 1 26 122V70A26 26 0 0 1 52 44Z"/>${lines(54, 74, [150, 110, 60])}</g>
        <g transform="translate(${-shift} -18)"><path fill="${b}" d="M176 160H306A26 26 0 0 1 332 186V228A26 26 0 0 1 306 254H296V284L262 254H176A26 26 0 0 1 150 228V186A26 26 0 0 1 176 160Z"/>${lines(178, 188, [118, 74])}</g>
        <circle cx="${290 - shift}" cy="76" r="26" fill="${c}"/><circle cx="${70 + shift}" cy="214" r="18" fill="${c}"/>`;
    },
  },
} satisfies Record<string, Style>;

/**
 * A key is either the first part of a book's path or its first two parts joined by " > ". The
 * second kind lets one stage have several styles.
 */
const stylesByCategory: Record<Book['library'], Record<string, Style | undefined>> = {
  textbooks: {
    日常口语: styles.bubbles,
    中小学: styles.bubbles,
    大学: styles.pages,
    留学: styles.journey,
    职场: styles.city,
  },
  words: {
    小学: styles.blocks,
    '中学 > 初中': styles.hills,
    '中学 > 高中': styles.orbits,
    大学: styles.pages,
    留学: styles.journey,
    职场: styles.city,
  },
};

function styleOf({ path, library }: Book): Style {
  const [stage = '', part = ''] = path;
  // The first part alone is tried before the pair. For words in 中学 and 初中, "中学" finds nothing and
  // "中学 > 初中" gives hills. A category with neither key throws below, so a new one needs an entry
  // in the table.
  const style = stylesByCategory[library][stage] ?? stylesByCategory[library][`${stage} > ${part}`];
  if (!style) throw new Error(`coverArt.ts has no style for the category "${stage} > ${part}" of ${library}.txt.`);
  return style;
}

/**
 * The height of the drawing and also the space kept free below the title, which leaves 230 of the
 * 500 pixels for the title. The art functions have coordinates made for this height.
 */
const ART_HEIGHT = 270;

/** The title is at the top, because the app can darken the bottom of a cover. */
export function coverPage(book: Book, place: number): string {
  const style = styleOf(book);
  // Palettes repeat in turn: with three of them, place 5 gets the one at index 2.
  const colours = style.colours[place % style.colours.length] as Colours;
  // Putting `fitTitle` into the string inserts its source text, which the page then calls. The
  // script has to come after the `h1`, or `querySelector` would find nothing.
  return `<!doctype html><style>
    body { margin: 0; width: ${width}px; height: ${height}px; background: ${colours.paper}; color: ${colours.ink}; position: relative; overflow: hidden;
      font-family: ${style.serif ? "'Noto Serif CJK SC'" : "'Noto Sans CJK SC'"}, sans-serif; }
    svg { position: absolute; bottom: 0; left: 0; }
    main { position: absolute; inset: 0 0 ${ART_HEIGHT}px; padding: 10px 20px 0 32px; display: flex; align-items: center; }
    h1 { margin: 0; width: 100%; line-height: 1.18; font-weight: 900; text-wrap: balance; }
    span { white-space: nowrap; }
    i { position: absolute; inset: 0 auto 0 0; width: 12px; background: linear-gradient(90deg, #0003, #0000 55%, #0002 70%, #0000); }
  </style>
  <svg width="${width}" height="${ART_HEIGHT}" viewBox="0 0 ${width} ${ART_HEIGHT}"><filter id="shade"><feDropShadow dy="3" stdDeviation="5" flood-opacity=".28"/></filter>${style.art(colours, seededRandom(book.id))}</svg>
  <main><h1>${keepWordsWhole(book.name)}</h1></main><i></i>
  <script>(${fitTitle})(document.querySelector('h1'))</script>`;
}

/** Runs in the browser that draws the cover, so it can't use anything else in this file. */
function fitTitle(title: HTMLElement): void {
  // Testing a size also sets it on the title, because the browser has to lay out the text before
  // it can be measured.
  const fits = (size: number) => {
    title.style.fontSize = `${size}px`;
    // 1.18 must stay equal to the `line-height` of `h1` in `coverPage`. At size 60 a line is 70.8
    // high, so a height of 142 counts as 2 lines.
    const lines = Math.round(title.offsetHeight / (1.18 * size));
    // A word that can't break may be wider than the title, which shows in `scrollWidth`. Two lines
    // at 84 are about 198 high and three at 54 about 191, so both fit into the 220 pixels that the
    // padding leaves.
    return title.scrollWidth <= title.clientWidth && lines <= (size > 54 ? 2 : 3);
  };
  let size = 84;
  // The loop stops at the largest even size from 84 down that fits, and the last test has already
  // set it.
  while (!fits(size)) size -= 2;
}

/** Words that `Intl.Segmenter` would cut in two. */
const WHOLE_WORDS = /(市场营销|形容词|同步课文|核心)/;

function keepWordsWhole(name: string): string {
  const segmenter = new Intl.Segmenter('zh', { granularity: 'word' });
  // The brackets in `WHOLE_WORDS` make `split` keep the matched words as parts of their own. The
  // other parts go to the segmenter, and empty ones vanish because they have no segments.
  const segments = name
    .split(WHOLE_WORDS)
    .flatMap((part) => (WHOLE_WORDS.test(part) ? part : [...segmenter.segment(part)].map(({ segment }) => segment)));
  const words: string[] = [];
  for (const segment of segments) {
    const isPunctuation = /^[、，·]$/.test(segment);
    const isEndOfOrdinal = segment.length === 1 && words.at(-1)?.startsWith('第'); // 第一册
    // Punctuation joins the word before it, so that it can't start a line. 第, 一 and 册 join one
    // after another, because the growing word still starts with 第. Punctuation at the very start
    // has no word to join and stands alone.
    if (isPunctuation || isEndOfOrdinal) words.push(`${words.pop() ?? ''}${segment}`);
    else words.push(segment);
  }
  // Spans don't wrap inside, so a line can break only at a `<wbr>`.
  return words.map((word) => `<span>${word}</span>`).join('<wbr>');
}

/**
 * Turns the seed into a 32-bit number, which each call then mixes further. The returned function
 * keeps that state, so equal seeds give equal sequences.
 */
function seededRandom(seed: string): () => number {
  let state = [...seed].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16777619), 2166136261);
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9;
    // `>>> 0` makes the number unsigned, so the result is at least 0 and always below 1. `pickOne`
    // relies on that to stay inside its list.
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

/**
 * The list mustn't be empty, or the result is undefined in spite of its type. With five items, 0.5
 * gives index 2.
 */
function pickOne<Item>(items: Item[], random: () => number): Item {
  return items[Math.floor(random() * items.length)] as Item;
}

/**
 * Sorts by one random number per item, drawn beforehand so that comparisons stay consistent. `map`
 * makes a new list, which leaves the shared palettes in their order.
 */
function shuffled<Item>(items: Item[], random: () => number): Item[] {
  return items
    .map((item) => ({ item, place: random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
}
