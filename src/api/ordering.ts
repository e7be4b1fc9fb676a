const orders: Record<string, 'asc' | 'desc'> = {
  popular: 'desc',
  activity: 'desc',
  date: 'desc',
  title: 'asc',
  my_progress: 'desc',
};

/** The query fields that a list's sort option stands for. */
export function findOrderingParams(sort?: string | null) {
  const known = sort && Object.hasOwn(orders, sort) ? sort : undefined;
  if (__DEV__ && sort && !known)
    console.warn(`"${sort}" isn't in the table of orders: the list is ordered by date.`);
  const orderby = known ?? 'date';
  return { orderby, order: orders[orderby] };
}
