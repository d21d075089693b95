/*
 * Draws minutes per week as stacked columns, one colour per skill. columnSegments does the
 * geometry without any React, and WeekColumns paints its boxes inside a ChartFrame.
 */
import { Line, Rect } from 'react-native-svg';
import { PATH_SKILLS } from '@/services/constants';
import type { SkillMinutes } from '@/services/http/home/micro-skills.records';
import { usePalette } from '@/ui/theme';
import { maxWeekTotal } from '../progress-model';
import { ChartFrame } from './chart-frame';

const HEIGHT = 96;
const TALLEST = 90;

export function columnSegments(weeks: readonly SkillMinutes[], chartWidth: number) {
  // At least 1, so weeks without minutes don't divide by zero.
  const top = Math.max(1, maxWeekTotal(weeks));
  const slot = chartWidth / weeks.length;
  // Eight weeks in 320 pixels give slots of 40 and columns of 24, with 8 free on either side.
  const width = Math.max(6, slot * 0.6);
  return weeks.flatMap((week, place) => {
    // Each segment moves y up by its own height, so PATH_SKILLS order is the stacking order from
    // the bottom. If the tallest week is 30 + 60 minutes, heights 30 and 60 put the tops at 66 and
    // 6.
    let y = HEIGHT;
    return PATH_SKILLS.filter((skill) => week[skill] > 0).map((skill) => {
      const height = (week[skill] / top) * TALLEST;
      y -= height;
      return { key: `${place} ${skill}`, skill, box: { x: place * slot + (slot - width) / 2, y, width, height } };
    });
  });
}

export function WeekColumns({ weeks, label }: { weeks: SkillMinutes[]; label: string }) {
  const { colors, skills } = usePalette();
  return (
    <ChartFrame height={HEIGHT} label={label}>
      {(width) => (
        <>
          <Line x1={0} y1={HEIGHT - 0.5} x2={width} y2={HEIGHT - 0.5} stroke={colors.lineSoft} />
          {columnSegments(weeks, width).map(({ key, skill, box }) => (
            <Rect key={key} {...box} rx={2} fill={skills[skill].fg} />
          ))}
        </>
      )}
    </ChartFrame>
  );
}
