/*
 * Shows courses by handing the screen's props to ListPure, along with a row renderer, waiting rows
 * and the text for an empty list. The data holds ids only, and the rows look up their own records,
 * so a changed course need not change the list. Shortly after mounting it also asks for the filter
 * choices, if the screen has a way to fetch them.
 */
import type { List } from 'immutable';
import { useCallback, useEffect } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import type { Id } from '@/common/records';
import { useCourseOpener } from '@/kits/courses/useCourseOpener';
import { useNoCourses } from '@/kits/courses/useNoCourses';
import type { ListScreenProps } from '@/kits/lists/types';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import { device } from '@/platform/device';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { CourseRow } from './CourseRow';

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number>; // ids: each row reads its own record
  wantedIds?: readonly Id[]; // where the site is asked for these alone
  getCount(filter: string): number;
  fetchRequest: FetchRequest;
  fetchChoices?(): void; // by which the list can be narrowed
  hideFilters?: boolean;
}

/**
 * 104 is the height of 84 plus the 20 that a real row keeps above itself.
 */
const waiting = <WaitingRows width={150} height={84} radius={14} rowHeight={104} isLined={false} />;

/** Courses of any list. */
export function CoursesListPure(props: Props) {
  const { navigation, hideFilters, fetchChoices } = props;
  const choices = useEffectEvent(() => fetchChoices?.());
  // Runs once, a frame after mounting, and is cancelled if the list goes first. The effect event
  // reads the latest `fetchChoices` despite the empty dependencies.
  useEffect(() => {
    const frame = requestAnimationFrame(() => choices());
    return () => cancelAnimationFrame(frame);
  }, []);

  const emptyText = useNoCourses();
  const open = useCourseOpener(navigation);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Stays the same function while both openers do, which spares the memoized rows a redraw.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => (
      <CourseRow id={item} open={open} toUserBasedOnSettings={toUserBasedOnSettings} />
    ),
    [open, toUserBasedOnSettings],
  );
  // The spread comes first, so the values below win over props of the same name.
  return (
    <ListPure
      {...props}
      disableSubFilters={false}
      holdSearchAnimationWhileRefreshing={false}
      stickyFilters={!hideFilters && device.os !== 'android'}
      getListProps={list => ({ ...list, renderItem, waiting, emptyText })}
    />
  );
}
