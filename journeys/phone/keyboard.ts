import { BARS, SCREEN, type View, findTouched, getText, isScrollView } from './layout';
import type { Phone } from './phone';

/** Wide, and as round as it is high. */
const isMainButton = ({ getFrame }: Phone, view: View): boolean => {
  const { width, height } = getFrame(view);
  return Boolean(view.props.onClick) && width > SCREEN.width / 2 && height >= 44 && Number(view.props.borderRadius) >= height / 2;
};

/** The field that takes the keys and the main buttons, as far as the keyboard or the phone's own bar covers them and no scrolling brings them out. */
export function findCovered(phone: Phone): string[] {
  const { drawn, getFrame, getFrames, getViews, getKeyboard, getFocused } = phone;
  const edge = SCREEN.height - (getKeyboard() || BARS.bottom);
  const isCovered = (view: View) => {
    const { pageX, pageY, width, height, parent } = getFrame(view);
    let end = pageY + height;
    for (let outer = parent; outer; outer = getFrame(outer).parent) {
      if (!isScrollView(outer) || outer.name.includes('Horizontal')) continue;
      const rest = getFrame(outer.children[0]).height - getFrame(outer).height - (drawn.scrolls.get(outer.tag)?.y ?? 0);
      end -= Math.max(0, rest);
    }
    const touched = findTouched(drawn, getFrames(), { x: pageX + width / 2, y: pageY + height / 2 });
    return end > edge + 3 && touched.some(({ tag }) => tag === view.tag);
  };
  return getViews()
    .filter((view) => (view.tag === getFocused()?.tag || isMainButton(phone, view)) && isCovered(view))
    .map((view) => String(view.props.testID ?? view.props.accessibilityLabel ?? getText(view)));
}
