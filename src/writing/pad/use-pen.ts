import { useRef, useState } from 'react';
import { clamp } from '@/core/numbers';
import { useOneFinger } from '@/ui/one-finger';
import { distance, type Point, type Polyline } from './geometry';

/** A point closer than this to the last one adds nothing to a stroke. */
const MIN_STEP = 1.5;

/** Follows one finger over a square. Other fingers write nothing. */
export function usePen(size: number, enabled: boolean, onLift: (points: Polyline) => void) {
  // Touches come faster than the screen is drawn: the refs decide, the state is for drawing.
  const corner = useRef({ left: 0, top: 0 });
  const stroke = useRef<Polyline>([]);
  const [live, setLive] = useState<Polyline>([]);

  const show = (points: Polyline) => {
    stroke.current = points;
    setLive(points);
  };
  const add = (point: Point) => {
    const last = stroke.current.at(-1);
    if (last && distance(last, point) < MIN_STEP) return;
    const inside = (value: number) => clamp(value, 0, size);
    show([...stroke.current, [inside(point[0]), inside(point[1])]]);
  };

  const penProps = useOneFinger({
    enabled: () => enabled,
    onLand({ pageX, pageY, locationX, locationY }) {
      // Later locations count from what the finger is over, which needn't be the square.
      corner.current = { left: pageX - locationX, top: pageY - locationY };
      stroke.current = [];
      add([locationX, locationY]);
    },
    onMove: ({ pageX, pageY }) => add([pageX - corner.current.left, pageY - corner.current.top]),
    onLift() {
      const points = stroke.current;
      show([]);
      onLift(points);
    },
    onDrop: () => show([]),
  });
  return { live, penProps };
}
