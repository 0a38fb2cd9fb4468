import { findViewFaults } from './faults';
import { type Drawn, type Frame, type Point, type Props, SCREEN, type View, getText, isScrollView, layOut } from './layout';
import type { System } from './nativeModules';

type Tools = { system: System; fault: (text: string) => void; onFocus: (view: View) => void; onBlur: (view: View) => void };
type Dispatch = (handle: unknown, type: string, payload: object) => void;
type Tell = (...numbers: number[]) => void;

/** How one node lies to another, as the DOM numbers it. */
const [DISCONNECTED, PRECEDING, FOLLOWING, CONTAINS, CONTAINED_BY] = [1, 2, 4, 8, 16];

const nowhere = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0 };
const clean = (props: Props | null): Props => Object.fromEntries(Object.entries(props ?? {}).filter(([, value]) => value !== null));

export type Screen = ReturnType<typeof createScreen>;

/** The native side of React Native's renderer: keeps the views, lays them out a moment after they have changed, and tells them where they lie. */
export function createScreen({ system, fault, onFocus, onBlur }: Tools) {
  const drawn: Drawn = { system, root: [], scrolls: new Map(), animated: new Map() };
  let frames = new Map<number, Frame>();
  let dispatch: Dispatch = () => {};
  let isDue = false;
  const toldFrames = new Map<number, string>();
  const shownImages = new Map<number, string>();
  const checked = new WeakSet<View>();

  const send = (view: View, type: string, payload: object = {}) => dispatch(view.handle, type, { target: view.tag, ...payload });

  const showImage = (view: View) => {
    const [{ uri = '' } = {}] = (Array.isArray(view.props.source) ? view.props.source : []) as { uri?: string }[];
    if (!view.name.includes('Image') || !uri || shownImages.get(view.tag) === uri) return;
    shownImages.set(view.tag, uri);
    setTimeout(() => {
      send(view, 'topLoad', { cacheType: 'none', source: { url: uri, width: 100, height: 100, mediaType: null, isAnimated: false } });
      send(view, 'topDisplay');
    }, 20);
  };
  const check = (view: View, parent?: View): void => {
    if (!checked.has(view)) for (const text of findViewFaults(view, system, parent)) fault(text);
    checked.add(view);
    for (const child of view.children) check(child, view);
  };
  /** Nobody sees what it scrolls. While a page makes room for the keyboard, that may be so for a moment. */
  const isFolded = (view: View) => {
    const [own, content] = [frames.get(view.tag), frames.get(view.children.at(-1)?.tag ?? 0)];
    return isScrollView(view) && own && content && (own.width < 1 || own.height < 1) && content.height > 1;
  };
  const describe = (view: View) => {
    const { width, height } = getFrame(view);
    return `${view.name}#${String(view.props.testID ?? '')} is ${width}x${height}`;
  };
  const watched = new Set<number>();
  const watchFolded = (view: View) => {
    if (watched.has(view.tag)) return;
    watched.add(view.tag);
    let looks = 0;
    const timer = setInterval(() => {
      const isStill = isFolded(view);
      if (isStill && ++looks < 10) return;
      clearInterval(timer);
      watched.delete(view.tag);
      if (isStill) fault(`${describe(view)}, what it scrolls ${describe(view.children.at(-1)!)}`);
    }, 300);
  };
  const update = () => {
    isDue = false;
    frames = layOut(drawn);
    for (const view of drawn.root) check(view);
    for (const { view, parent, x, y, width, height } of frames.values()) {
      showImage(view);
      if (parent && isFolded(view)) watchFolded(view);
      if (!view.props.onLayout) continue;
      const frame = [x, y, width, height].join();
      if (toldFrames.get(view.tag) === frame) continue;
      toldFrames.set(view.tag, frame);
      send(view, 'topLayout', { layout: { x, y, width, height } });
    }
  };
  const updateSoon = () => {
    if (!isDue) setTimeout(() => isDue && update(), 8);
    isDue = true;
  };
  const getFrame = (view?: View): Omit<Frame, 'view'> => {
    if (isDue) update();
    return frames.get(view?.tag ?? 0) ?? nowhere;
  };

  const copy = (view: View, changes: Partial<View> = {}): View => ({ ...view, children: [...view.children], ...changes });
  const scrollTo = (view: View, { x, y }: Point) => {
    const [own, content] = [getFrame(view), getFrame(view.children[0])];
    const contentOffset = {
      x: Math.max(0, Math.min(x, content.width - own.width)),
      y: Math.max(0, Math.min(y, content.height - own.height)),
    };
    drawn.scrolls.set(view.tag, contentOffset);
    updateSoon();
    const scroll = {
      contentOffset,
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width: own.width, height: own.height },
      contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
      zoomScale: 1,
      velocity: { x: 0, y: 0 },
    };
    send(view, 'topScroll', scroll);
    send(view, 'topMomentumScrollEnd', scroll);
  };

  const measures = {
    measure(view: View, tell: Tell) {
      const { x, y, width, height, pageX, pageY } = getFrame(view);
      tell(x, y, width, height, pageX, pageY);
    },
    measureInWindow(view: View, tell: Tell) {
      const { width, height, pageX, pageY } = getFrame(view);
      tell(pageX, pageY, width, height);
    },
    measureLayout(view: View, other: View, _fail: unknown, tell: Tell) {
      const [own, base] = [getFrame(view), getFrame(other)];
      tell(own.pageX - base.pageX, own.pageY - base.pageY, own.width, own.height);
    },
  };
  const manager = {
    ...measures,
    registerEventHandler: (handler: Dispatch) => void (dispatch = handler),
    createNode: (tag: number, name: string, _root: number, props: Props | null, handle: unknown): View => ({
      ...{ tag, name, handle },
      props: clean(props),
      children: [],
    }),
    cloneNode: (view: View) => copy(view),
    cloneNodeWithNewChildren: (view: View, children?: View[]) => copy(view, { children: [...(children ?? [])] }),
    cloneNodeWithNewProps: (view: View, props: Props) => copy(view, { props: clean({ ...view.props, ...props }) }),
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], Props] | [Props]) =>
      copy(view, { children: rest.length > 1 ? [...(rest[0] as View[])] : [], props: clean({ ...view.props, ...(rest.at(-1) as Props) }) }),
    appendChild(view: View, child: View) {
      view.children.push(child);
      return view;
    },
    createChildSet: (): View[] => [],
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot(_root: number, set: View[]) {
      drawn.root = set;
      updateSoon();
    },
    unstable_getCurrentEventPriority: () => 16,
    unstable_DefaultEventPriority: 16,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_IdleEventPriority: 268435456,
    setIsJSResponder() {},
    dispatchCommand(view: View, command: string, [x = 0, y = 0]: number[] = []) {
      if (command === 'focus') onFocus(view);
      if (command === 'blur') onBlur(view);
      if (command === 'scrollTo') scrollTo(view, { x, y });
    },
    findShadowNodeByTag_DEPRECATED: (tag: number) => frames.get(tag)?.view,
  };
  const dom = {
    ...measures,
    getBoundingClientRect(view: View) {
      const { width, height, pageX, pageY } = getFrame(view);
      return [pageX, pageY, width, height];
    },
    getParentNode: (view: View) => getFrame(view).parent?.handle,
    getChildNodes: (view: View) => view.children.map(({ handle }) => handle),
    compareDocumentPosition(view: View, other: View) {
      const contains = (outer: View, inner?: View): boolean =>
        inner !== undefined && (inner.tag === outer.tag || contains(outer, getFrame(inner).parent));
      if (view.tag === other.tag) return 0;
      if (contains(view, other)) return FOLLOWING + CONTAINED_BY;
      return contains(other, view) ? PRECEDING + CONTAINS : DISCONNECTED;
    },
    isConnected: (view: View) => getFrame(view).width > 0,
    getTextContent: getText,
    getOffset(view: View) {
      const { parent, x, y } = getFrame(view);
      return [parent?.handle, y, x];
    },
    getScrollPosition({ tag }: View) {
      const { x, y } = drawn.scrolls.get(tag) ?? nowhere;
      return [x, y];
    },
    getScrollSize: (view: View) => [getFrame(view.children[0]).width, getFrame(view.children[0]).height],
    getInnerSize: (view: View) => [getFrame(view).width, getFrame(view).height],
    getBorderWidth: () => [0, 0, 0, 0],
    getTagName: ({ name }: View) => name,
    /** With which the animation library moves what it animates. */
    setNativeProps({ tag }: View, { style, ...props }: Props) {
      drawn.animated.set(tag, { ...drawn.animated.get(tag), ...props, ...(style as Props) });
      updateSoon();
    },
  };

  const getAll = (view: View): View[] => [view, ...view.children.flatMap(getAll)];
  const getViews = () => drawn.root.flatMap(getAll);
  /** Whether its middle is on the screen. */
  const isSeen = (view: View) => {
    const { pageX, pageY, width, height } = getFrame(view);
    const [x, y] = [pageX + width / 2, pageY + height / 2];
    return width > 0 && height > 0 && x >= 0 && x <= SCREEN.width && y >= 0 && y <= SCREEN.height;
  };
  return { drawn, manager, dom, send, getFrame, getFrames: () => frames, getAll, getViews, isSeen, scrollTo };
}
