/*
 * Builds a unit of lessons on the numbers 11 to 20 and on plurals, in the wording that `say`
 * picks. The question sets come first, since the blocks take their questions and the returned
 * `keys` take their answers. What the learner hears or reads stands in the blocks, away from the
 * questions about it, so a price changed in a dialogue or menu has to be changed in the question
 * set as well.
 */
import { blocksOf, choice, gap, key, line, questionSet, type Say } from './pieces';

export function teensUnit(say: Say) {
  // Both answers are spoken in the `lines` of the listen block. `Eleven` is a wrong option that
  // the learner does hear, but as the price and not as the number of eggs. The stem already says
  // “dollars”, so the gap takes one word.
  const listen = questionSet(
    [
      choice('How many eggs does the woman want?', ['Eleven', 'Twelve', 'Twenty']),
      key('L.numbers', ['B'], say('She says “twelve eggs”.', 'Chị ấy nói “twelve eggs”, tức là 12 quả trứng.')),
    ],
    [
      gap('She pays ___ dollars.', 1),
      key(
        'L.numbers',
        ['eleven', '11'],
        say('The seller says “eleven dollars”.', 'Người bán nói “eleven dollars”, tức là 11 đô la.'),
      ),
    ],
  );
  // Answered from the menu in the read block, where chicken with rice costs fifteen dollars and
  // fish eighteen. `B` is the second option by position, so moving the options means changing the
  // letter.
  const read = questionSet(
    [
      choice('What costs fifteen dollars?', ['The soup', 'The chicken with rice', 'The fish']),
      key(
        'R.short_texts',
        ['B'],
        say('The menu says “Chicken with rice is fifteen dollars”.', 'Thực đơn ghi cơm gà giá “fifteen dollars”.'),
      ),
    ],
    [
      gap('How many dollars is the fish?', 1, 'short_answer'),
      key(
        'R.short_texts',
        ['eighteen', '18'],
        say('The menu says “Fish is eighteen dollars”.', 'Thực đơn ghi món cá giá “eighteen dollars”.'),
      ),
    ],
  );
  // The skills named in these keys are those in the quiz block's `micro_skills`. Some wrong
  // options are typical slips, such as `bookes` with a needless -es. In the last question the
  // range decides: 16 lies within 11 to 20, while 2 and 60 fall outside it. `boxes` has no second
  // accepted form, as the gap asks for that spelling.
  const quiz = questionSet(
    [
      choice('Which number is 13?', ['thirty', 'three', 'thirteen']),
      key('L.numbers', ['C'], say('The numbers 13 to 19 end in -teen.', 'Các số từ 13 đến 19 có đuôi -teen.')),
    ],
    [
      choice('I have twelve ___.', ['books', 'book', 'bookes']),
      key('G.plural_s', ['A'], say('More than one: add -s.', 'Từ hai trở lên thì thêm -s vào danh từ.')),
    ],
    [
      gap('Ten and one is ___.', 1),
      key('L.numbers', ['eleven', '11'], say('10 + 1 = 11, “eleven”.', '10 + 1 = 11, đọc là “eleven”.')),
    ],
    [
      gap('One box, fourteen ___.', 1),
      key('G.plural_s', ['boxes'], say('After -x the plural takes -es.', 'Danh từ tận cùng bằng -x thì thêm -es.')),
    ],
    [
      choice('A sign says “Rooms 11 to 20”. Which room is this way?', ['Room two', 'Room sixteen', 'Room sixty']),
      key('R.short_texts', ['B'], say('“Sixteen” is 16; “sixty” is 60.', '“Sixteen” là 16, còn “sixty” là 60.')),
    ],
  );

  // The vocab block sets its own id, `words`; the others are named after their kind, which the
  // paths in `keys` depend on. The speak block gives a `scenario_id` and leaves `questions` empty,
  // and its target words are the four numbers from the vocab block, so a change to one list calls
  // for the same change in the other.
  const blocks = blocksOf('num_11_20', [
    {
      id: 'words',
      kind: 'vocab',
      title: say('New words', 'Từ mới'),
      minutes: 4,
      micro_skills: ['L.numbers', 'S.numbers_dates'],
      words: ['w_eleven', 'w_twelve', 'w_fifteen', 'w_twenty'],
      collocations: [],
    },
    {
      kind: 'grammar',
      title: say('More than one: -s', 'Số nhiều với -s'),
      minutes: 6,
      micro_skills: ['G.plural_s'],
      point: 'plural_s',
    },
    {
      kind: 'listen',
      title: say('At the market', 'Đi chợ'),
      minutes: 4,
      skill: 'listening',
      micro_skills: ['L.numbers'],
      lines: [
        line('Seller', 'Good morning! What would you like?'),
        line('Woman', 'Twelve eggs and some apples, please.'),
        line('Seller', 'Here you are. That is eleven dollars.'),
      ],
      questions: listen.questions,
    },
    {
      kind: 'read',
      title: say('A lunch menu', 'Thực đơn bữa trưa'),
      minutes: 4,
      skill: 'reading',
      micro_skills: ['R.short_texts'],
      format: 'menu',
      heading: 'Lunch at the Green Garden',
      paragraphs: [
        {
          label: null,
          text: 'Soup is eleven dollars. Chicken with rice is fifteen dollars. Fish is eighteen dollars. Tea is free.',
        },
      ],
      questions: read.questions,
    },
    {
      kind: 'write',
      title: say('What do you have at home?', 'Nhà bạn có những gì?'),
      minutes: 5,
      skill: 'writing',
      grading: 'ai',
      micro_skills: ['W.simple_sentences', 'G.plural_s'],
      prompt: say(
        'Write two or three sentences about things in your home. Use numbers from 11 to 20.',
        'Viết hai, ba câu về đồ vật trong nhà bạn. Hãy dùng các số từ 11 đến 20.',
      ),
      format: 'sentences',
      min_words: 8,
      max_words: 40,
    },
    {
      kind: 'speak',
      title: say('Order at a café', 'Gọi đồ ở quán cà phê'),
      minutes: 4,
      skill: 'speaking',
      grading: 'ai',
      micro_skills: ['S.numbers_dates'],
      prompt: say(
        'Order drinks for your whole class and ask what they cost.',
        'Gọi đồ uống cho cả lớp rồi hỏi xem hết bao nhiêu tiền.',
      ),
      scenario_id: 'cafe_order',
      questions: [],
      target_words: ['eleven', 'twelve', 'fifteen', 'twenty'],
    },
    {
      kind: 'quiz',
      title: say('What do you remember?', 'Bạn nhớ được gì?'),
      minutes: 3,
      micro_skills: ['L.numbers', 'G.plural_s', 'R.short_texts'],
      questions: quiz.questions,
    },
  ]);

  // Only the blocks with a question set have keys. The unit id is written here, in `blocksOf` and
  // in each path, and has to be the same in all of them.
  return {
    id: 'num_11_20',
    title: say('Numbers 11 to 20', 'Số từ 11 đến 20'),
    blocks,
    keys: { 'num_11_20/listen': listen.keys, 'num_11_20/read': read.keys, 'num_11_20/quiz': quiz.keys },
  };
}
