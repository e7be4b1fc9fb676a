const orders: Record<string, 'asc' | 'desc'> = {
  popular: 'desc',
  activity: 'desc',
  date: 'desc',
  title: 'asc',
  my_progress: 'desc',
  date_modified: 'desc',
  group_id: 'asc',
};

const isKnown = (sort: string) => Object.hasOwn(orders, sort);

/** Where nobody has chosen an order, and in one that isn't in the table, lists begin at the lowest value. */
export const directionOf = (sort = '') => (isKnown(sort) ? orders[sort] : 'asc');

/** The query fields that a list's sort option stands for. */
export function findOrderingParams(sort?: string | null) {
  const known = sort && isKnown(sort) ? sort : undefined;
  if (__DEV__ && sort && !known)
    console.warn(`"${sort}" isn't in the table of orders: the list is ordered by date.`);
  const orderby = known ?? 'date';
  return { orderby, order: orders[orderby] };
}
