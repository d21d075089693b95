/*
 * Holds one handwriting block and two typing blocks, with the solutions for typing kept beside the
 * blocks and not in them. The constants carry no meanings, because those depend on the language;
 * `scriptBlocks` adds them on each call and indexes the results by path. The constants are
 * exported for grading as well, so items, solutions and stroke counts have to stay in step.
 */
import type { SampleBlock, Say } from '../sample/pieces';
import { outline, type Point } from './outline';

const QWERTY = ['qwertyuiop', 'asdfghjkl', 'zxcvbnm'].map((row) => [...row]);

/** Each stroke is written "x y, x y" in a box of 100. */
function character(c: string, readings: string[], components: string[], strokes: string[]) {
  // Scales the box of 100 to one of 1024 and rounds: `32 10` becomes `[328, 102]`.
  const toPoint = (pair: string) => pair.split(' ').map((value) => Math.round(Number(value) * 10.24)) as Point;
  // Points are split at a comma and one space, so the spacing in the stroke strings matters. Each
  // median is one stroke, in writing order, and their number is the stroke count of the character.
  const medians = strokes.map((stroke) => stroke.split(', ').map(toPoint));
  return {
    c,
    strokes: medians.map(outline),
    medians,
    readings,
    components,
    order_checked: false,
    audio_url: null,
  };
}

/**
 * Each call makes a new `micro_skills` array. Grading finds a typing block by that array's
 * identity, so it must not become a shared constant.
 */
const common = (id: string, kind: string, title: string): SampleBlock => ({
  id,
  unit: 'ordinals_1',
  kind,
  title,
  minutes: 4,
  skill: 'writing',
  grading: 'machine',
  micro_skills: [],
  layer: null,
});

/**
 * The level follows from the position, so moving an item changes how it is graded. `shown` comes
 * last in order to replace the nulls with whatever this item reveals.
 */
const item = (index: number, word: Word, length: number, shown: object = {}) => ({
  index,
  level: index + 1,
  word,
  text: null,
  reading: null,
  length,
  audio_url: null,
  letters: null,
  mask: null,
  ...shown,
});

export const HANDWRITING = {
  ...common('w0_hw', 'handwrite', '你 好'),
  levels: [1, 2, 3],
  tolerance: { stroke: 0.5, order: 'lenient' },
  chars: [
    character(
      '你',
      ['nei5'],
      ['亻', '尔'],
      [
        '32 10, 23 32, 9 50',
        '23 36, 23 91',
        '54 10, 48 28, 38 43',
        '50 28, 88 28, 80 43',
        '64 40, 64 87, 52 82',
        '49 55, 39 75',
        '78 55, 89 75',
      ],
    ),
    character(
      '好',
      ['hou2', 'hou3'],
      ['女', '子'],
      [
        '27 11, 15 58, 42 82',
        '39 35, 31 67, 10 89',
        '7 37, 46 34',
        '54 18, 86 18, 71 37',
        '71 37, 71 88, 57 84',
        '49 55, 94 55',
      ],
    ),
  ],
};

/**
 * Help shrinks item by item: the first shows the character, the second only the reading, the third
 * neither. `syllables`, `candidates` and `phrases` are spelled without tones, and a phrase key
 * joins its syllables, as in `neihou`.
 */
const JYUTPING = {
  ...common('w0_ty', 'typing', '你好, 再見'),
  method: {
    id: 'jyutping',
    kind: 'phonetic_pick',
    keys: QWERTY,
    tone_marks: 'digits',
    tones_required: false,
    setup: 'ime.jyutping',
  },
  items: [
    item(0, 'w_nei', 1, { text: '你' }),
    item(1, 'w_neihou', 2, { reading: 'nei5 hou2' }),
    item(2, 'w_zoigin', 2),
  ],
  syllables: ['gin', 'hou', 'nei', 'zoi'],
  candidates: { gin: [...'見件健建'], hou: [...'好號豪毫浩'], nei: [...'你尼妮呢膩'], zoi: [...'再在載'] },
  phrases: { neihou: ['你好'], zoigin: ['再見'] },
};

/**
 * Three steps towards the same word: its letters shuffled, then a mask with two gaps, then
 * nothing. The 5 is the length of `first`.
 */
const LATIN = {
  ...common('w8_ty', 'typing', 'first'),
  method: { id: 'latin', kind: 'direct', keys: QWERTY, tone_marks: 'none', tones_required: false, setup: null },
  items: [{ letters: [...'rftsi'] }, { mask: 'f_r_t' }, {}].map((shown, index) => item(index, 'w_first', 5, shown)),
  syllables: [],
  candidates: {},
  phrases: {},
};

type Solution = { reading: string | null; text: string };

/** The typing blocks, each with the solutions of its items. */
export const TYPING = [
  {
    block: JYUTPING,
    key: [
      { reading: 'nei5', text: '你' },
      { reading: 'nei5 hou2', text: '你好' },
      { reading: 'zoi3 gin3', text: '再見' },
    ],
  },
  { block: LATIN, key: LATIN.items.map((): Solution => ({ reading: null, text: 'first' })) },
] as const;

const meaningsOf = (say: Say) => ({
  w_nei: say('you', 'bạn'),
  w_neihou: say('hello', 'xin chào'),
  w_zoigin: say('goodbye', 'tạm biệt'),
  w_first: say('1st', 'thứ nhất'),
});
/**
 * Taken from the meanings, so an item whose word has no meaning doesn't compile.
 */
type Word = keyof ReturnType<typeof meaningsOf>;

/** The blocks for writing and typing, which no unit of the sample course lists: they open by their address. */
export function scriptBlocks(say: Say): Readonly<Record<string, SampleBlock>> {
  const meanings = meaningsOf(say);
  const word = { text: '你好', meaning: meanings.w_neihou };
  const blocks = [
    { ...HANDWRITING, chars: HANDWRITING.chars.map((character) => ({ ...character, word })) },
    ...TYPING.map(({ block }) => ({
      ...block,
      items: block.items.map((typed) => ({ ...typed, meaning: meanings[typed.word] })),
    })),
  ];
  return Object.fromEntries(blocks.map((block) => [`${block.unit}/${block.id}`, block]));
}
