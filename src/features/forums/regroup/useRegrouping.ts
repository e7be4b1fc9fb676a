import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import type { ScreenNavigation } from '@/navigation/types';
import type { TopicRecord } from '@/records/forums';
import type { AnyAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { type Destination, dropdownTopicsRequested } from './regroupActions';

export type RegroupNavigation = ScreenNavigation & { goBack(): void; isFocused(): boolean };

const noticed = 400; // ms until the screen closes

interface Regrouping {
  navigation: RegroupNavigation;
  result: TopicRecord | null;
  onActionComplete(topic: TopicRecord): void;
  start?(): AnyAction;
  exit(): AnyAction;
}

/**
 * A screen that regroups discussions: it hands on what came of it, and closes. Earlier results don't count. Tells
 * whether it is done: a second press would regroup once more.
 */
export function useRegrouping({ navigation, result, onActionComplete, start, exit }: Regrouping): boolean {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const latest = useLatest({ navigation, onActionComplete, start, exit });
  const [earlier] = useState(result);
  const known = useRef(result);
  useEffect(() => {
    const { current } = latest;
    if (isFocused && current.start) dispatch(current.start());
  }, [dispatch, isFocused, latest]);
  useEffect(
    () => () => {
      dispatch(latest.current.exit());
    },
    [dispatch, latest],
  );
  useEffect(() => {
    if (result === known.current) return undefined;
    known.current = result;
    if (!result) return undefined;
    latest.current.onActionComplete(result);
    const timer = setTimeout(() => {
      if (latest.current.navigation.isFocused()) latest.current.navigation.goBack();
    }, noticed);
    return () => clearTimeout(timer);
  }, [result, latest]);
  return result !== null && result !== earlier;
}

export interface Destinations {
  list: readonly Destination[];
  isLoading: boolean;
  chosen: Destination | undefined;
  choose(id: Destination['ID']): void;
}

const none: readonly Destination[] = [];

/** The discussions that can take something in; the first is chosen until the moderator picks another. */
export function useDestinations(topicId: number): Destinations {
  const dispatch = useAppDispatch();
  const {
    dropdownTopicsResult: result,
    dropdownTopicsLoading: isLoading,
    dropdownTopicsError: error,
  } = useAppSelector(state => state.topicDropdown);
  const [former] = useState(result); // may belong to another discussion
  const [chosenId, choose] = useState<Destination['ID']>();
  useEffect(() => {
    dispatch(dropdownTopicsRequested(topicId));
  }, [dispatch, topicId]);
  const list = result && result !== former ? result : none;
  return {
    list,
    isLoading: isLoading || (result === former && !error),
    chosen: list.find(({ ID }) => ID === chosenId) ?? list[0],
    choose,
  };
}
