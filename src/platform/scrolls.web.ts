import type * as phone from './scrolls';

export const followScrolls: typeof phone.followScrolls = (view, tell) => {
  const element = view as unknown as HTMLElement;
  const follow = ({ target }: Event) => {
    if (!(target instanceof Element) || !target.contains(element)) return;
    const page = target.getBoundingClientRect();
    const { top, bottom, left, right } = element.getBoundingClientRect();
    tell(bottom > page.top && top < page.bottom && right > page.left && left < page.right);
  };
  document.addEventListener('scroll', follow, true);
  return () => document.removeEventListener('scroll', follow, true);
};
