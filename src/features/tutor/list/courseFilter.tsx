import { createContext, useContext } from 'react';

import type { CourseSubFilters } from '../data/courseActions';
import { type CourseOrder, filters } from '../data/courseLists';

/** Kinds of selections, each with a list of its own. */
export type SelectionKind = 'category' | 'tag' | 'level' | 'price' | 'type';
export type Selections = Required<Pick<CourseSubFilters, SelectionKind>>;

export const noSelections: Selections = { category: [], tag: [], level: [], price: [], type: [] };

interface Choice {
  order: CourseOrder;
  showSort: boolean;
  supportedFilters: object; // its keys name the selections that the site offers
}

/** The bar stands within the list's own header, which need not be drawn anew for it. */
export const CourseFilterContext = createContext<Choice>({
  order: filters[0],
  showSort: false,
  supportedFilters: {},
});

export const useCourseFilter = () => useContext(CourseFilterContext);

/** Taken out where it was, or added at the end. */
export const toggled = <V,>(selection: readonly V[], value: V): readonly V[] =>
  selection.includes(value) ? selection.filter(each => each !== value) : [...selection, value];
