/*
 * Plays strings of keys into useIme within a single act and compares the text, the picked codes
 * and what is still being composed.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useIme } from './use-ime';

const dictionary = {
  syllables: ['nei', 'hou'],
  candidates: { nei: ['你', '尼'], hou: ['好'] },
  phrases: { neihou: ['你好'] },
};

// "_" is the space, "<" deletes, "#" picks the second candidate.
it.each([
  ['nei5hou2_', '你好', ['nei5hou2'], ''],
  ['nei5hou2#', '你', ['nei5'], 'hou2'],
  ['nei5hou2#_', '你好', ['nei5', 'hou2'], ''],
  ['nei5hou2#_<h<', '你', ['nei5'], ''],
  ['neih__', '', [], 'neih '],
  ['_<hou#', '', [], 'hou'],
])('takes the keys %s, all before anything is drawn', (keys, committed, codes, composing) => {
  const { result } = renderHook(() => useIme(dictionary));
  // Taken from the first render and used for the whole string, so a row passes only if each key
  // builds on the state the last one left, not on rendered values.
  const ime = result.current;
  const special: Record<string, () => void> = { _: ime.space, '<': ime.backspace, '#': () => ime.pick(1) };
  act(() => {
    for (const key of keys) (special[key] ?? ime.key)(key);
  });
  expect(result.current).toMatchObject({ committed, composing, picks: codes.map((code) => ({ code })) });
});
