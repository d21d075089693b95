/*
 * Puts the sample course together from its parts and keeps it, once for each of the two languages.
 * Units, grammar, library and practice each bring their own content and answer keys; `build` joins
 * them into records that are looked up by id. Callers get the whole through `pathSample`, which
 * builds it at the first call in a language.
 */
import { i18n } from '@/core/i18n';
import { say } from '../../say';
import { scriptBlocks } from '../script/blocks';
import { GOAL, missingOf, overviewOf, skillMapOf, todayOf, unitRecordOf } from './course';
import { grammarSample } from './grammar';
import { librarySample } from './library';
import { ordinalsUnit } from './ordinals-unit';
import type { AnswerKeys } from './pieces';
import { practiceSample } from './practice';
import { teensUnit } from './teens-unit';

/** The keys of the blocks that aren't sets of questions. */
type BlockKey = { sort?: Record<string, string>; typed?: string[]; confusables?: string[][] };

/**
 * Does nothing at run time. It widens the type from the fixed ids to any string, so that an id
 * from a caller can be looked up.
 */
const byId = <Entry>(entries: Record<string, Entry>): Readonly<Record<string, Entry>> => entries;

function build() {
  const teens = teensUnit(say);
  const ordinals = ordinalsUnit(say);
  const units = [teens, ordinals];
  const grammar = grammarSample(say);
  const library = librarySample(say);
  const missing = missingOf(say);
  const skillMap = skillMapOf(say);
  // A stage names its skills with "mock." in front.
  const skills = missing.map(({ id, title }) => ({ id: id.replace('mock.', ''), title }));
  // The two lists overlap: "mock.L.numbers" has become "L.numbers", which the skill map holds too.
  const practice = practiceSample(say, [...skills, ...skillMap.micro_skills]);
  // Blocks are keyed with their unit, as in "num_11_20/words", since two units may use the same
  // block id. In the merged keys a later spread would win over an equal name.
  return {
    overview: overviewOf(say, teens, ordinals),
    today: todayOf(say, teens),
    units: Object.fromEntries(units.map((unit) => [unit.id, unitRecordOf(say, unit)])),
    blocks: Object.fromEntries(units.flatMap(({ id, blocks }) => blocks.map((block) => [`${id}/${block.id}`, block]))),
    script_blocks: scriptBlocks(say),
    goal: GOAL,
    missing,
    skill_map: skillMap,
    grammar_points: grammar.list,
    grammar: byId(grammar.points),
    practice_sets: byId(practice.sets),
    library_list: library.list,
    library: byId(library.items),
    keys: byId<AnswerKeys>({
      ...teens.keys,
      ...ordinals.keys,
      ...grammar.keys,
      ...library.keys,
      ...practice.keys,
    }),
    block_keys: byId<BlockKey>(ordinals.blockKeys),
  };
}

type PathSample = ReturnType<typeof build>;

const built: { en?: PathSample; vi?: PathSample } = {};

/** The sample course in the language of the app, written as the gateway would send it. Only to be read. */
export function pathSample(): PathSample {
  // Any language but Vietnamese gets the English course.
  const language = i18n.language === 'vi' ? 'vi' : 'en';
  // Later calls get the very same object, so a change made by one caller would show for the
  // others.
  built[language] ??= build();
  return built[language];
}
