import { countWords, splitWords } from '@/core/words';
import type { LibraryParagraph } from '@/services/http/home/library.records';

type Span = { start: number; end: number };
type Paragraph = Pick<LibraryParagraph, 'text' | 'words' | 'wordTimes'>;

// Kana and Chinese characters, the rare ones that take two code units too.
const UNSPACED = /[\u3040-\u30ff\u3400-\u9fff\uf900-\ufaff\ud840-\ud87f]/;

/** In characters. A recording that times more than this as one has timed a phrase. */
const LONGEST_WORD = 4;

const isSpace = (character = ' ') => /\s/.test(character);

/** The word that the voice has reached: all that stands between the spaces around `position`. */
function spokenSpan(paragraph: Paragraph, position: number): Span {
  const { text } = paragraph;
  const run = { start: position, end: position };
  while (!isSpace(text[run.start - 1])) run.start -= 1;
  while (!isSpace(text[run.end])) run.end += 1;
  const runText = text.slice(run.start, run.end);
  // Texts for learners may set spaces between Chinese words too.
  const isSetApart = runText !== text.trim() && position === run.start && countWords(runText) <= LONGEST_WORD;
  return UNSPACED.test(runText) && !isSetApart ? wordWithin(run, paragraph, position) : run;
}

/** Where no spaces part the words, the marked words do, or the recording's times; failing those, the characters. */
function wordWithin(run: Span, { text, words, wordTimes }: Paragraph, position: number): Span {
  const marked = words.find(({ start, end }) => start <= position && position < end);
  if (marked) return { start: Math.max(run.start, marked.start), end: Math.min(run.end, marked.end) };

  const units = splitWords(text).filter(({ start, end }) => start >= run.start && end <= run.end);
  const first = units.find(({ end }) => end > position) ?? units.at(-1);
  if (!first) return run;
  const nextStart = wordTimes?.length ? (wordTimes.find(({ at }) => at > first.start)?.at ?? run.end) : first.end;
  const timed = units.filter(({ start }) => start >= first.start && start < nextStart);
  const end = timed.at(-1)?.end ?? first.end;
  const isOneWord = timed.length <= LONGEST_WORD && !words.some(({ start }) => start > first.start && start < end);
  return { start: first.start, end: isOneWord ? end : first.end };
}

type Segment = { start: number; text: string; isSpoken: boolean };
/** A marked word, or the text between two of them. */
type Stretch = { start: number; wordId: string | null; segments: Segment[] };

/** Cuts a paragraph at its marked words, and those pieces again at the spoken word. Offsets count UTF-16 units. */
export function stretchesOf(paragraph: Paragraph, position: number | null): Stretch[] {
  const { text, words } = paragraph;
  const spoken = position === null ? null : spokenSpan(paragraph, position);
  const edges = [...words, ...(spoken ? [spoken] : [])].flatMap(({ start, end }) => [start, end]);
  const cuts = [...new Set([0, text.length, ...edges])].filter((at) => at <= text.length).sort((a, b) => a - b);

  const stretches: Stretch[] = [];
  let lastWord: Span | undefined;
  for (const [place, start] of cuts.entries()) {
    const end = cuts[place + 1];
    if (end === undefined) break;
    const covers = (span: Span) => start >= span.start && end <= span.end;
    const word = words.find(covers);
    const segment = { start, text: text.slice(start, end), isSpoken: spoken !== null && covers(spoken) };
    const open = stretches.at(-1);
    if (open && word === lastWord) open.segments.push(segment);
    else stretches.push({ start, wordId: word?.id ?? null, segments: [segment] });
    lastWord = word;
  }
  return stretches;
}
