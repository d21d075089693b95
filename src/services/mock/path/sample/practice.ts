/*
 * Turns a table of exercises, written per micro-skill, into practice sets and their answer keys.
 * `practiceSample` looks up each requested skill in the table, flattens its exercises into one
 * numbered list, and derives both the set and the keys from that list. The set goes out without
 * answers, and the keys are stored under a path made from the set's id. An exercise and its key
 * share only the id `x1`, `x2` and so on, so numbering has to happen before the two are split.
 */
import { key, type Say } from './pieces';

/** What is asked, its options, and the right answer. */
type Exercise = readonly [prompt: string, options: readonly string[], answer: string];
type Skill = { id: string; title: string };
/**
 * The three exercise lists are optional because not every skill suits every kind: the listening
 * skills have only `choose`, and `W.simple_sentences` has no `choose` at all. `explain` belongs to
 * the skill, not to an exercise, so it has to make sense after any of them.
 */
type Practice = {
  explain: string;
  choose?: readonly Exercise[];
  reorder?: readonly Exercise[];
  transform?: readonly Exercise[];
  passage?: { heading: string; text: string };
};

/**
 * Keyed by micro-skill id, which must match the id passed in by the caller exactly. In `choose`
 * the answer is the full text of the right option, not a letter, so it has to repeat one of the
 * options character for character; the options can then be reordered freely. `reorder` and
 * `transform` are answered with a whole sentence and leave the options empty.
 */
const practiceOf = (say: Say): Readonly<Record<string, Practice>> => ({
  'G.plural_s': {
    explain: say(
      'More than one: add -s, or -es after -s, -x, -ch and -sh.',
      'Từ hai trở lên thì thêm -s, hoặc -es sau -s, -x, -ch và -sh.',
    ),
    choose: [
      ['We need twenty ___.', ['chair', 'chairs', 'chaires'], 'chairs'],
      ['There are two ___ on the table.', ['glass', 'glassies', 'glasses'], 'glasses'],
    ],
    reorder: [['eggs / I / twelve / need', [], 'I need twelve eggs.']],
    transform: [['I have one watch. → I have two …', [], 'I have two watches.']],
  },
  'G.ordinal_dates': {
    explain: say(
      '“On”, “the”, an ordinal number, “of” and the month.',
      '“On”, “the”, số thứ tự, “of” rồi đến tên tháng.',
    ),
    choose: [
      ['The party is ___ the tenth of June.', ['in', 'on', 'at'], 'on'],
      ['Today is the ___ of April.', ['fourth', 'four', 'fours'], 'fourth'],
    ],
    reorder: [['of May / It / the second / is', [], 'It is the second of May.']],
    transform: [['Today is 5 March. → Today is the …', [], 'Today is the fifth of March.']],
  },
  'G.past': {
    explain: say(
      'What is over takes the past: go – went, are – were, work – worked.',
      'Việc đã qua thì chia quá khứ: go – went, are – were, work – worked.',
    ),
    choose: [
      ['Yesterday I ___ to the market.', ['go', 'gone', 'went'], 'went'],
      ['We ___ at home last night.', ['were', 'are', 'be'], 'were'],
    ],
    transform: [['I work today. → Yesterday I …', [], 'Yesterday I worked.']],
  },
  'L.numbers': {
    explain: say('-teen is 13 to 19, -ty is 30, 40, 50 and so on.', '-teen là 13 đến 19, còn -ty là 30, 40, 50, v.v.'),
    choose: [
      ['You hear “thirteen”. Which number is it?', ['3', '13', '30'], '13'],
      ['You hear “fifty dollars”. What does it cost?', ['$5', '$15', '$50'], '$50'],
      ['You hear “room sixteen”. Which door is it?', ['16', '60', '6'], '16'],
    ],
  },
  'L.spelling': {
    explain: say(
      '“G” sounds like “jee”, “J” like “jay”, “E” like “ee” and “I” like “eye”.',
      '“G” đọc là “gi”, “J” là “giây”, “E” là “i” và “I” là “ai”.',
    ),
    choose: [
      ['You hear “G, R, E, G”. Who is it?', ['Craig', 'Greg', 'Gary'], 'Greg'],
      ['You hear “J, I, L, L”. Who is it?', ['Jill', 'Gill', 'Bill'], 'Jill'],
      ['You hear “E, I, G, H, T, H”. Which word is it?', ['eight', 'height', 'eighth'], 'eighth'],
    ],
  },
  'S.numbers_dates': {
    explain: say(
      'Times and prices take plain numbers, dates take ordinal ones.',
      'Giờ và giá tiền dùng số đếm, ngày tháng dùng số thứ tự.',
    ),
    choose: [
      ['How do you say “12:15”?', ['twelve fifteen', 'twelve fifty', 'twelfth fifteen'], 'twelve fifteen'],
      ['How do you say “3 May”?', ['the three of May', 'the third of May', 'May of three'], 'the third of May'],
      ['How do you say “$20”?', ['dollars twenty', 'twelve dollars', 'twenty dollars'], 'twenty dollars'],
    ],
  },
  'R.short_texts': {
    explain: say(
      'Find the sentence that names the same thing as the question.',
      'Hãy tìm câu nói về đúng điều được hỏi.',
    ),
    passage: {
      heading: 'Green Street Pool',
      text: 'Open from nine to five. Closed on the first Monday of the month. Children under twelve swim free.',
    },
    choose: [
      ['When does the pool open?', ['At five', 'At nine', 'At twelve'], 'At nine'],
      ['Who swims free?', ['A girl of ten', 'A boy of thirteen', 'Everybody'], 'A girl of ten'],
      ['When is it closed?', ['Every Monday', 'In the first month', 'One Monday a month'], 'One Monday a month'],
    ],
  },
  'R.gist': {
    explain: say('Ask yourself why somebody wrote this.', 'Hãy tự hỏi người viết muốn nói điều gì.'),
    choose: [
      [
        '“Lost: a small black cat. Please call Lan.” What is it about?',
        ['A cat for sale', 'A missing cat', 'A new friend'],
        'A missing cat',
      ],
      [
        '“My bus is late. Please start without me.” What does it say?',
        ['I will be late', 'I like the bus', 'Wait for me'],
        'I will be late',
      ],
      [
        '“Mix two eggs with the milk. Add some sugar.” What is it?',
        ['A menu', 'A shopping list', 'A recipe'],
        'A recipe',
      ],
    ],
  },
  'W.simple_sentences': {
    explain: say('First who, then what they do, then the rest.', 'Trước là ai, rồi làm gì, rồi đến phần còn lại.'),
    reorder: [
      ['twelve houses / has / My street', [], 'My street has twelve houses.'],
      ['near / live / I / the school', [], 'I live near the school.'],
    ],
    transform: [['She likes tea. → They …', [], 'They like tea.']],
  },
});

/** A set of exercises for each micro-skill that the samples name, and its keys. */
export function practiceSample(say: Say, skills: readonly Skill[]) {
  const practice = practiceOf(say);
  // A skill with no entry in the table yields an empty list, which `flatMap` drops, so callers may
  // pass more skills than there are samples for. The numbering runs on across the kinds:
  // `G.plural_s` has `x1` and `x2` to choose, `x3` to reorder and `x4` to transform. `G.past` has
  // nothing to reorder, so its transform is `x3`.
  const made = skills.flatMap(({ id, title }) => {
    const own = practice[id];
    if (!own) return [];
    const { explain, passage } = own;
    const asked = (['choose', 'reorder', 'transform'] as const)
      .flatMap((kind) => (own[kind] ?? []).map(([prompt, options, answer]) => ({ kind, prompt, options, answer })))
      .map((exercise, index) => ({ id: `x${index + 1}`, ...exercise }));
    // `G.plural_s` becomes `sample_g_plural_s_choose`. `replace` changes only the first dot, which
    // is enough while the ids have a single one. The ending is fixed and says nothing about the
    // kinds inside: `W.simple_sentences` gets it too. The answer is taken out of each exercise
    // here, so a new field that gives the solution away would have to be removed in the same
    // place.
    const set = {
      set_id: `sample_${id.replace('.', '_').toLowerCase()}_choose`,
      micro_skill: { id, title },
      kind: 'exercises',
      passage: passage
        ? { heading: passage.heading, paragraphs: [{ label: null, text: passage.text }], audio_url: null }
        : null,
      questions: [],
      exercises: asked.map(({ answer: _answer, ...exercise }) => exercise),
      reason: { code: 'weak_skill', params: { micro_skill: id } },
    };
    // Reads the answers from `asked`, not from the set, which no longer has them. Each key has one
    // right answer, no other accepted forms, and the explanation of its skill.
    return {
      set,
      keys: Object.fromEntries(asked.map((exercise) => [exercise.id, key(id, [exercise.answer], explain)])),
    };
  });
  // The two maps are indexed differently: sets by micro-skill id, such as `G.past`, and keys by
  // path, such as `practice/sample_g_past_choose`. To get from a set to its keys, use its
  // `set_id`. If a skill is passed twice, the later one replaces the earlier in both maps.
  return {
    sets: Object.fromEntries(made.map(({ set }) => [set.micro_skill.id, set])),
    keys: Object.fromEntries(made.map(({ set, keys }) => [`practice/${set.set_id}`, keys])),
  };
}
