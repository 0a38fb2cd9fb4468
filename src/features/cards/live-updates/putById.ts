/** In the place of the one with its id, else at that end. Tells whether it is new. */
export function putById<Item extends { id: number }>(list: Item[], item: Item, end: 'first' | 'last'): boolean {
  const place = list.findIndex(({ id }) => id === item.id);
  if (place >= 0) list[place] = item;
  else if (end === 'first') list.unshift(item);
  else list.push(item);
  return place < 0;
}
