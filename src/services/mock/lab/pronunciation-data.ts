/*
 * Holds the fixed sample content that the lab mocks serve or look things up in. The tables are
 * linked by plain ids and by repeated sounds, with no check that they agree, so an edit in one
 * often calls for an edit in another. The mocks hand out the sound map and the prosody view as
 * these very objects, so a caller that changed one would change it for everybody.
 */
import type { ContentBundle, LabSentence, ListeningItem, SoundPair } from '../../http/account/content.records';
import type { PracticeOverview } from '../../http/home/practice.records';
import type { ProsodyView } from '../../http/lab/prosody.records';
import type { SoundMap } from '../../http/lab/sound-map.records';

/**
 * The ids are what the mock lab's assess looks up; an id that isn't listed here is refused. All
 * but 'l2' get scores computed from their text, so those texts can be changed freely.
 */
export const LAB_SENTENCES: LabSentence[] = [
  { id: 'l1', text: "I'd like a table by the window." },
  // Graded with the fixed result of pronounce-mixed.ts, word for word.
  { id: 'l2', text: 'Could you tell me where the third gate is?' },
  { id: 'l3', text: 'What time does the next train leave?' },
  { id: 'l4', text: "I've lived in this city for three years." },
  { id: 'l5', text: 'She works at a bank near the river.' },
  { id: 'l6', text: "Let's meet outside the station at six." },
];

/**
 * Taken from the bundle's own type, so a change to the placement record shows up here as a type
 * error.
 */
type PlacementSentence = ContentBundle['placement']['sentences'][number];

const READ_ALOUD_SECONDS = 15;

/**
 * Four of these repeat lab sentences under other ids: 'p1' has the text of 'l2', and 'p3' to 'p5'
 * those of 'l3' to 'l5'. The fixed result is chosen by the id 'l2', not by the text, so it doesn't
 * carry over to 'p1'.
 */
export const PLACEMENT_SENTENCES: PlacementSentence[] = [
  { id: 'p1', text: 'Could you tell me where the third gate is?', maxSeconds: READ_ALOUD_SECONDS },
  { id: 'p2', text: "I usually take the bus to work because it's cheaper.", maxSeconds: READ_ALOUD_SECONDS },
  { id: 'p3', text: 'What time does the next train leave?', maxSeconds: READ_ALOUD_SECONDS },
  { id: 'p4', text: "I've lived in this city for three years.", maxSeconds: READ_ALOUD_SECONDS },
  { id: 'p5', text: 'She works at a bank near the river.', maxSeconds: READ_ALOUD_SECONDS },
];

/** A hint names a text of the target pack. */
export const DICTATION_ITEMS: ListeningItem[] = [
  { id: 'd1', text: 'The meeting starts at nine tomorrow.' },
  { id: 'd2', text: 'Where did you put my keys?' },
  { id: 'd3', text: "I'd like a coffee and a sandwich, please.", hint: 'linkingAndA' },
  { id: 'd4', text: "It's been raining since this morning." },
  { id: 'd5', text: 'Can I pay by card or only cash?' },
  { id: 'd6', text: 'He left his phone on the bus.' },
  { id: 'd7', text: 'We should have booked a table.' },
  { id: 'd8', text: "I don't think the shop is open yet." },
];

/**
 * Keeps a pair to one line by taking word, IPA and sounds as tuples, with side a first in each.
 * For 'm1' it gives a = bit with sound ɪ, b = beat with sound i, and play 'b'. Swapping the words
 * without swapping the sounds and play would mix up the sides.
 */
const pair = (
  id: string,
  [wordA, ipaA]: [string, string],
  [wordB, ipaB]: [string, string],
  [soundA, soundB]: [string, string],
  play: 'a' | 'b',
): SoundPair => ({ id, a: { word: wordA, ipa: ipaA }, b: { word: wordB, ipa: ipaB }, soundA, soundB, play });

/**
 * Within a pair the two transcriptions differ in just the one sound named after them. The play
 * side is 'a' for four pairs and 'b' for four. HARD_PAIR_IDS refers to 'm3' and 'm5' by id, so
 * renumbering has to be done there too.
 */
export const MINIMAL_PAIRS: SoundPair[] = [
  pair('m1', ['bit', '/bɪt/'], ['beat', '/bit/'], ['ɪ', 'i'], 'b'),
  pair('m2', ['full', '/fʊl/'], ['fool', '/ful/'], ['ʊ', 'u'], 'a'),
  pair('m3', ['think', '/θɪŋk/'], ['sink', '/sɪŋk/'], ['θ', 's'], 'a'),
  pair('m4', ['then', '/ðɛn/'], ['zen', '/zɛn/'], ['ð', 'z'], 'b'),
  pair('m5', ['three', '/θri/'], ['tree', '/tri/'], ['θ', 't'], 'a'),
  pair('m6', ['bad', '/bæd/'], ['bed', '/bɛd/'], ['æ', 'ɛ'], 'b'),
  pair('m7', ['live', '/lɪv/'], ['leave', '/liv/'], ['ɪ', 'i'], 'a'),
  pair('m8', ['sheet', '/ʃit/'], ['seat', '/sit/'], ['ʃ', 's'], 'b'),
];

/** Pairs whose first take is heard as the other word, so that a second try can be seen too. */
export const HARD_PAIR_IDS: ReadonlySet<string> = new Set(['m3', 'm5']);

/**
 * Uses each of the four levels, so that a view of it can show them all. 'none' stands on aʊ, ɔɪ, ʒ
 * and j.
 */
export const SOUND_MAP: SoundMap = {
  vowels: [
    { ipa: 'i', level: 'good' },
    { ipa: 'ɪ', level: 'bad' },
    { ipa: 'eɪ', level: 'good' },
    { ipa: 'ɛ', level: 'good' },
    { ipa: 'æ', level: 'near' },
    { ipa: 'ɑ', level: 'good' },
    { ipa: 'ɔ', level: 'good' },
    { ipa: 'oʊ', level: 'good' },
    { ipa: 'ʊ', level: 'bad' },
    { ipa: 'u', level: 'good' },
    { ipa: 'ʌ', level: 'good' },
    { ipa: 'ɝ', level: 'near' },
    { ipa: 'aɪ', level: 'good' },
    { ipa: 'aʊ', level: 'none' },
    { ipa: 'ɔɪ', level: 'none' },
  ],
  consonants: [
    { ipa: 'p', level: 'good' },
    { ipa: 'b', level: 'good' },
    { ipa: 't', level: 'good' },
    { ipa: 'd', level: 'near' },
    { ipa: 'k', level: 'good' },
    { ipa: 'g', level: 'good' },
    { ipa: 'tʃ', level: 'good' },
    { ipa: 'dʒ', level: 'near' },
    { ipa: 'f', level: 'good' },
    { ipa: 'v', level: 'good' },
    { ipa: 'θ', level: 'bad' },
    { ipa: 'ð', level: 'bad' },
    { ipa: 's', level: 'good' },
    { ipa: 'z', level: 'near' },
    { ipa: 'ʃ', level: 'near' },
    { ipa: 'ʒ', level: 'none' },
    { ipa: 'h', level: 'good' },
    { ipa: 'm', level: 'good' },
    { ipa: 'n', level: 'good' },
    { ipa: 'ŋ', level: 'near' },
    { ipa: 'l', level: 'good' },
    { ipa: 'r', level: 'near' },
    { ipa: 'w', level: 'good' },
    { ipa: 'j', level: 'none' },
  ],
};

/**
 * The levels repeat those of SOUND_MAP: θ and ð are bad there, d is near. The last two also fit
 * the fixed result of 'l2', where the DH of 'the' is said as D and the final D of 'third' is
 * deleted.
 */
export const PRACTICE_FOCUS: PracticeOverview['focus'] = [
  { ipa: 'θ', level: 'bad', word: 'think', note: 'oftenWrong' },
  { ipa: 'ð', level: 'bad', word: 'the', note: 'oftenWrong' },
  { ipa: 'd', level: 'near', word: 'third', note: 'oftenDropped' },
];

/** The learner lets the question rise where it should fall, and stresses INformation. */
export const PROSODY: ProsodyView = {
  sentence: 'Where is the information desk?',
  model: [0.42, 0.5, 0.46, 0.4, 0.44, 0.5, 0.72, 0.44, 0.22, 0.08],
  learner: [0.5, 0.44, 0.42, 0.46, 0.52, 0.66, 0.5, 0.53, 0.68, 0.96],
  labels: [
    { text: 'Where', at: 0 },
    { text: 'is', at: 0.21 },
    { text: 'the', at: 0.35 },
    { text: 'information', at: 0.58, bold: true },
    { text: 'desk', at: 0.85 },
  ],
  stress: { word: 'information', syllables: ['in', 'for', 'ma', 'tion'], modelIndex: 2, learnerIndex: 0 },
};
