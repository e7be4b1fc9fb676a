const orders: Record<string, 'asc' | 'desc'> = {
  popular: 'desc',
  activity: 'desc',
  date: 'desc',
  title: 'asc',
  my_progress: 'desc',
};

/** The query fields that a list's sort option stands for. */
export function findOrderingParams(sort?: string | null) {
  const orderby = sort && Object.hasOwn(orders, sort) ? sort : 'date';
  return { orderby, order: orders[orderby] };
}
