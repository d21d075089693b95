/*
 * Renders the chart and reads the geometry back from the SVG props, so the expected strings pin
 * down the scaling, the smoothing and the place of the end dot together.
 */
import { render, screen } from '@testing-library/react-native';
import { Circle, Path } from 'react-native-svg';
import { PitchChart } from './pitch-chart';

function draw(model: number[], learner: number[] = []) {
  render(<PitchChart model={model} learner={learner} />);
  // The model's path comes first in the tree, so destructuring picks it and drops the learner's.
  const [curve] = screen.UNSAFE_getAllByType(Path).map(({ props }) => props.d);
  const dots = screen.UNSAFE_queryAllByType(Circle).map(({ props }) => `${props.cx} ${props.cy}`);
  return { curve, dots };
}

// Three values give x = 10, 165 and 320; a pitch of 0.5 gives y = 92 - 76 * 0.5 = 54.
it.each([
  [
    'a rise and a fall',
    [0.5, 1, 0],
    'M10.0 54.0 C35.8 47.7 113.3 9.7 165.0 16.0 C216.7 22.3 294.2 79.3 320.0 92.0',
    '320 92',
  ],
  ['two values', [0, 1], 'M10.0 92.0 C61.7 79.3 268.3 28.7 320.0 16.0', '320 16'],
  ['values outside the scale', [-3, 7], 'M10.0 92.0 C61.7 79.3 268.3 28.7 320.0 16.0', '320 16'],
  ['one value', [0.25], 'M10 73', '10 73'],
])('draws %s as one curve with a dot at its end', (_name, model, curve, dot) => {
  expect(draw(model)).toEqual({ curve, dots: [dot] });
});

it('leaves out a curve without values and draws the other', () => {
  expect(draw([], [1])).toEqual({ curve: '', dots: ['10 16'] });
});
