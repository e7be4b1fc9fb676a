/*
 * Holds the menu, filter and subfilter records that feed the sample tab screen. The header's items
 * are written once and used in two shapes: with their route names, and as the plain items of the
 * header bar.
 */
import type { MenuItemRecord } from '@/records/settings';

/**
 * `place` is both the id and the menu order, so two items must not share one.
 */
const item = (object: string, label: string, glyph: string, place: number): MenuItemRecord => ({
  id: place,
  object,
  label,
  type: 'core',
  menu_order: place,
  icon: { type: 'fenwix', id: glyph, color: '#385dff' },
});

/** Menu items in the header, with the place and icon of a screen's own action. */
export const headerActions = [
  { item: item('notifications', 'Notifications', 'bell', 1), routeName: 'NotificationsScreen' },
  { item: item('profile', 'Profile', 'user', 3), routeName: 'ProfileScreen' },
];

/**
 * The create-post action has order 2, the gap left between Notifications at 1 and Profile at 3, so
 * sorting by order puts it in the middle.
 */
export const menu = {
  tabbar: [],
  more: [],
  headerbar: headerActions.map(action => action.item),
  'headerbar-action-items': {
    order: 2,
    icons: {
      'headerbar-action-create-post': { icon: { type: 'fenwix' as const, id: 'pencil', color: '#385dff' } },
    },
  },
};

/**
 * The first category carries a translation key in `translatedLabel`, the others a ready `label`; a
 * reader has to handle both. Category values are ids, not positions.
 */
export const subfilters = {
  type: [
    { value: 'active', label: 'Recently active' },
    { value: 'popular', label: 'Most members' },
    { value: 'newest', label: 'Newly created' },
  ],
  categories: [
    { value: '', translatedLabel: 'common:all' },
    { value: 2, label: 'Pottery' },
    { value: 12, label: 'Gardening in small spaces' },
    { value: 5, label: 'Running' },
  ],
};

/**
 * The count of 128 for `all` equals the one the sample list reports, so the number stays the same
 * once the list has set it.
 */
export const details = {
  loaded: true,
  filters: {
    all: { title: 'All groups', count: 128 },
    personal: { title: 'My groups', count: 12 },
    invites: { title: 'Invitations', count: 0 },
  },
};
