/*
 * Counts down the time of a quiz and reports once per run when it is over. The parent starts and
 * stops it through the ref; starting stores a moment, which sets off an interval that compares the
 * clock with it. The time passed is worked out afresh at each tick, so late or missed ticks do not
 * add up to an error.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { Circle, Svg } from '@/platform/svg';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useTheme } from '@/store/useTheme';

import { timeText, timeToSeconds } from './time';

export interface TimerHandle {
  /**
   * A moment in the past, in milliseconds, resumes a run: with `since` 30 seconds ago, the first
   * tick shows 30 seconds gone.
   */
  startTimer(since?: number): void; // by the clock; else now
  stopTimer(): void;
}

interface Props {
  ref?: Ref<TimerHandle>;
  time: number | string;
  type: string; // of the unit
  hide?: boolean; // it runs all the same
  onTimeOut(): void;
}

const tickTime = 250; // ms
const radius = 15;
const circumference = 2 * Math.PI * radius;

/** The time that is left for a quiz. It goes by the clock: what passes in the background counts too. */
export function Timer({ ref, time, type, hide = false, onTimeOut }: Props) {
  const { global, colors } = useTheme();
  const total = timeToSeconds(time, type);
  // Undefined means not running. A new moment restarts the interval through the effect below.
  const [begun, setBegun] = useState<number>(); // by the clock
  const [elapsed, setElapsed] = useState(0); // seconds
  const tick = useEffectEvent((since: number) => {
    // Capped at the total, so that `elapsed` ends up exactly equal to it; the test for `isOver`
    // relies on that.
    const passed = Math.min((Date.now() - since) / 1000, total);
    setElapsed(passed);
    return passed < total;
  });
  const end = useEffectEvent(onTimeOut);

  useEffect(() => {
    if (begun === undefined) return undefined;
    // The interval is cleared before `end` is called, so one run reports its end once. As effect
    // events, `tick` and `end` see the latest props without a restart.
    const timer = setInterval(() => {
      if (tick(begun)) return;
      clearInterval(timer);
      end();
    }, tickTime);
    return () => clearInterval(timer);
  }, [begun]);

  const startTimer = useCallback((since = Date.now()) => {
    setElapsed(0);
    setBegun(since);
  }, []);
  // Back to the full time, not a pause.
  const stopTimer = useCallback(() => {
    setElapsed(0);
    setBegun(undefined);
  }, []);
  useImperativeHandle(ref, () => ({ startTimer, stopTimer }), [startTimer, stopTimer]);

  // Stands after the hooks, so a hidden timer still ticks and reports.
  if (hide) return null;
  const isOver = total === elapsed;
  // A total of 0 counts as used up, which also avoids dividing by zero.
  const share = total > 0 ? elapsed / total : 1;
  const left = isOver ? t('quiz:expired') : timeText(Math.round(total - elapsed), type);
  // The ring is a filled pie: a stroke 30 wide on a radius of 15 reaches from the centre to 30.
  // The dash covers the share gone, so a quarter is about 23.6 of 94.2.
  return (
    <View
      role="timer"
      accessible
      accessibilityLabel={`${withColon(t('common:time'))}${left}`}
      style={styles.row}
    >
      <View style={styles.ring}>
        <Svg width={30} height={30} viewBox="0 0 100 100">
          <Circle cx={50} cy={50} r={2 * radius} fill={shadeColor(colors.primaryColor, 0.2)} />
          <Circle
            cx={50}
            cy={50}
            r={radius}
            fill="none"
            stroke={colors.primaryColor}
            strokeWidth={2 * radius}
            strokeDasharray={`${share * circumference} ${circumference}`}
          />
        </Svg>
      </View>
      <Text style={global.textAlt}>{withColon(t('common:time'))}</Text>
      <Text style={[global.textAlt, styles.time, { minWidth: total > 3600 ? 100 : 70 }]}>{left}</Text>
    </View>
  );
}

/**
 * A circle's stroke begins at the right; turning it by -90 degrees makes the pie start at the top.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  ring: { width: 30, height: 30, transform: [{ rotate: '-90deg' }] },
  time: { fontWeight: '700', textAlign: 'right' },
});
