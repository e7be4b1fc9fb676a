/*
 * Holds the tree of native views that React Native's renderer builds through
 * `nativeFabricUIManager`, and answers for places, scrolling and events. Nodes are cloned rather
 * than replaced from nothing, and the clones of a node share one `life`, which carries its place
 * and scroll position from version to version. `completeRoot` shows a new tree; that, like a
 * resize, a scroll or a moved property, marks the layout as stale, and a delayed `lay` brings it
 * up to date. Measuring for the script runs `lay` first. Events leave through `tell`, which
 * informs `onEvent` before the renderer's handler.
 */
import type { Call, Scope } from './engine';
import type { Inside } from './inside';
import { layOut } from './layout';
import { type Box, isScrolling, isWithin, type Life, propsOf, type Screen, type View } from './view';

const eventPriority = 32;
/** Where a view lies, seen from another. */
const [precedes, follows, contains, isContained] = [2, 4, 8, 16] as const;
/**
 * The root that `linkRootNode` returns has a tag and a handle but no `life`, so it is told apart
 * from a view here and stands for the screen.
 */
const isView = (value: unknown): value is View =>
  typeof value === 'object' && value !== null && 'life' in value;

/**
 * With no first box the comparison of `x` already fails, so `one.y` is not reached.
 */
const isSame = (one: Box | undefined, other: Box) =>
  one?.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

/**
 * Null takes a property away: `{ color: 'red' }` merged with `{ color: null }` leaves no `color`
 * at all. Undefined values stay.
 */
const withoutNulls = (props: Scope | null) =>
  Object.fromEntries(Object.entries(props ?? {}).filter(([, value]) => value !== null));

interface Holding {
  minIndexForVisible: number;
  autoscrollToTopThreshold?: number;
}

/**
 * Makes an array of our own, so that a later `appendChild` doesn't write into the one the script
 * passed. Nothing given means no children.
 */
const list = (value: unknown) => Array.from((value ?? []) as ArrayLike<View>);

const contentOf = (view: View) => view.children.find(({ name }) => !name.includes('RefreshControl'));
const contentSize = (view: View) => contentOf(view)?.life.box ?? { width: 0, height: 0 };

/** The views that the toolkit's renderer makes, laid out as on a phone. */
export class Views {
  private roots: View[] = [];
  /**
   * The shown version of each view. Views that were created but not yet shown, or have left the
   * tree, are not in it.
   */
  private readonly byTag = new Map<number, View>();
  private handler: Call = () => {};
  private isLaidOut = true;
  /** When the screen last changed. */
  changedAt = 0;
  /** Tells what runs beside the script of events that it listens to. */
  onEvent: (tag: number, name: string, payload: Scope) => void = () => {};
  onAppear: (view: View) => void = () => {};
  onShow: () => void = () => {};
  onCommand: (view: View, command: string, args: unknown[]) => void = () => {};

  constructor(
    private readonly inside: Inside,
    readonly size: Screen,
  ) {
    inside.engine.scope.nativeFabricUIManager = this.manager;
  }

  /**
   * The only place where a `life` begins. `at` and `scrolled` start as the same object, so put a
   * new object in their place, as `scroll` does; writing into one would change both.
   */
  private make(tag: number, name: string, props: Scope | null, handle: unknown): View {
    const nowhere = { x: 0, y: 0 };
    const box = { ...nowhere, width: 0, height: 0 };
    const life = { tag, handle, box, at: nowhere, moved: {}, scrolled: nowhere };
    return { REANIMATED_MAGIC_KEY: true, tag, name, props: withoutNulls(props), children: [], life };
  }

  /**
   * The spread copies the reference to `life`, not its contents. The children's array is new,
   * because `appendChild` on a clone would otherwise change the older version as well, and
   * `parent` stays empty until `show` sets it.
   */
  private readonly clone = (view: View, change: Partial<View>): View => ({
    ...view,
    parent: undefined,
    children: [...view.children],
    ...change,
  });

  private readonly withProps = (view: View, props: unknown) =>
    withoutNulls({ ...view.props, ...(props as Scope) });

  private readonly manager = {
    createNode: (tag: number, name: string, _root: number, props: Scope | null, handle: unknown) =>
      this.make(tag, name, props, handle),
    cloneNode: (view: View) => this.clone(view, {}),
    cloneNodeWithNewChildren: (view: View, children?: View[]) =>
      this.clone(view, { children: list(children) }),
    cloneNodeWithNewProps: (view: View, props: Scope) =>
      this.clone(view, { props: this.withProps(view, props) }),
    cloneNodeWithNewChildrenAndProps: (view: View, first: unknown, second: unknown) => {
      // The renderer may pass children and properties in either order; the array tells which is
      // which.
      const [children, props] = Array.isArray(first) ? [first, second] : [second, first];
      return this.clone(view, { children: list(children), props: this.withProps(view, props) });
    },
    createChildSet: () => [],
    appendChild: (parent: View, child: View) => {
      parent.children.push(child);
      return parent;
    },
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (_root: number, set: View[]) => this.show(Array.from(set)),
    registerEventHandler: (handler: Call) => {
      this.handler = handler;
    },
    measure: (view: View, tell: Call) =>
      this.answer(() => {
        const { box, at } = this.lifeOf(view);
        tell(box.x, box.y, box.width, box.height, at.x, at.y);
      }),
    measureInWindow: (view: View, tell: Call) =>
      this.answer(() => {
        const { box, at } = this.lifeOf(view);
        tell(at.x, at.y, box.width, box.height);
      }),
    measureLayout: (view: View, relative: View, _fail: Call, tell: Call) =>
      this.answer(() => {
        const { box, at } = this.lifeOf(view);
        // For a view at 300 inside one at 100 this tells 200. The root has no `life` of its own
        // and gets a blank one at 0, which leaves the place on the screen.
        const from = this.lifeOf(relative).at;
        tell(at.x - from.x, at.y - from.y, box.width, box.height);
      }),
    getBoundingClientRect: (view: View) => this.rectangle(view),
    // Goes into `life.moved` instead of `props`, so the values outlast the next version from the
    // renderer and win over its own in `propsOf`.
    setNativeProps: (view: View, props: Scope) => this.move(view, props),
    dispatchCommand: (view: View, command: string, args: unknown[]) =>
      this.command(view, command, Array.from(args)),
    findNodeAtPoint: (_view: View, _x: number, _y: number, tell: Call) => tell(null),
    findShadowNodeByTag_DEPRECATED: (tag: number) => this.byTag.get(tag),
    compareDocumentPosition: () => 0,
    configureNextLayoutAnimation: (_settings: unknown, done: Call) => this.inside.later(done),
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
    unstable_DefaultEventPriority: eventPriority,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268_435_456,
    unstable_getCurrentEventPriority: () => eventPriority,
  };

  /** The toolkit asks for places also in the manner of a browser. */
  readonly document = {
    // Read by `document` while the object is built, `manager` has to be declared above it.
    linkRootNode: (tag: number, handle: unknown) => ({ tag, handle }),
    getBoundingClientRect: (view: View) => this.rectangle(view),
    // Leaves width and height of the four numbers x, y, width, height.
    getInnerSize: (view: View) => this.inside.engine.copy(this.rectangleOf(view).slice(2)),
    getScrollSize: (view: View) => this.inside.engine.copy(this.rectangleOf(view).slice(2)),
    getScrollPosition: (view: View) => {
      const { x, y } = this.lifeOf(view).scrolled;
      return this.inside.engine.copy([x, y]);
    },
    getBorderWidth: () => this.inside.engine.copy([0, 0, 0, 0]),
    isConnected: (view: View) => this.byTag.has(view.tag),
    // If `other` lies inside `one`, the answer is 4 + 16 = 20; if `one` lies inside `other`, it is
    // 2 + 8 = 10. `isWithin` counts a view as within itself, so comparing a view with itself gives
    // 20.
    compareDocumentPosition: (one: View, other: View) =>
      isWithin(other, one) ? follows + isContained : isWithin(one, other) ? precedes + contains : follows,
    measure: this.manager.measure,
    measureInWindow: this.manager.measureInWindow,
    measureLayout: this.manager.measureLayout,
    setNativeProps: this.manager.setNativeProps,
  };

  /**
   * Laying out happens inside the delayed step, so changes made between question and answer are
   * included.
   */
  private answer(work: () => void) {
    this.inside.later(() => {
      this.lay();
      work();
    });
  }

  private lifeOf(view: View): Life {
    return isView(view) ? view.life : this.make(0, 'RootView', {}, null).life;
  }

  private rectangleOf(view: View): number[] {
    this.lay();
    const { box, at } = this.lifeOf(view);
    return isView(view) ? [at.x, at.y, box.width, box.height] : [0, 0, this.size.width, this.size.height];
  }
  private rectangle(view: View) {
    return this.inside.engine.copy(this.rectangleOf(view));
  }

  private show(roots: View[]) {
    this.roots = roots;
    // Taken before the table is emptied, since `onAppear` is meant for tags that the last tree
    // didn't have.
    const before = new Set(this.byTag.keys());
    this.byTag.clear();
    const visit = (view: View, parent?: View) => {
      view.parent = parent;
      // Entering a view before its children gives the map the order that `all` relies on.
      this.byTag.set(view.tag, view);
      if (!before.has(view.tag)) this.onAppear(view);
      const { contentOffset } = view.props;
      // Compared by identity: rendering again with the same object leaves the user's scroll
      // position alone, while a new object scrolls again even if its numbers are equal. An offset
      // of -50 stays on iOS and becomes 0 elsewhere.
      if (contentOffset && contentOffset !== view.life.asked) {
        view.life.asked = contentOffset;
        const { x, y } = contentOffset as Life['scrolled'];
        // Only Apple's lists have room above their beginning.
        view.life.scrolled =
          this.inside.system === 'ios' ? { x, y } : { x: Math.max(x, 0), y: Math.max(y, 0) };
      }
      for (const child of view.children) visit(child, view);
    };
    for (const root of roots) visit(root);
    this.onShow();
    this.change();
  }

  resize(size: Pick<Screen, 'width' | 'height'>) {
    Object.assign(this.size, size);
    this.change();
  }

  private change() {
    this.changedAt = performance.now();
    // Several changes in a row share one delayed layout. If a measurement runs `lay` in the
    // meantime, the delayed call finds nothing to do.
    if (!this.isLaidOut) return;
    this.isLaidOut = false;
    this.inside.later(() => this.lay());
  }

  /** Gives every view its place, and tells those that wanted to know. */
  lay() {
    if (this.isLaidOut) return;
    this.isLaidOut = true;
    const changed: View[] = [];
    const lists = this.all().filter(isScrolling);
    // Must come before `layOut`, which overwrites the boxes of the rows; `followFirstRow` then
    // compares the old place with the new one.
    for (const view of lists) this.noteFirstRow(view);
    layOut(this.roots, this.size, (view, box) => {
      view.life.box = box;
      if (view.props.onLayout && !isSame(view.life.told, box)) changed.push(view);
    });
    for (const view of lists) this.followFirstRow(view);
    if (changed.length === 0) return;
    this.inside.later(() => {
      for (const view of changed) {
        // Another layout may have queued the same view, so the box may have been told by now.
        // `told` is set before the event goes out, so that a handler that causes a further round
        // is compared with the right box.
        if (isSame(view.life.told, view.life.box)) continue;
        view.life.told = view.life.box;
        this.tell(view, 'topLayout', { layout: view.life.box });
      }
    });
  }

  /** Apple's list still knows the row from when it last kept its place; Android's begins anew. */
  private noteFirstRow({ life }: View) {
    // With rows 100 high and the list scrolled to 250, the row at 200 is the first whose end, 300,
    // lies below that. Past the last row, the last one is taken.
    const row = life.rows?.find(({ box }) => box.y + box.height > life.scrolled.y) ?? life.rows?.at(-1);
    if (row || this.inside.system === 'android') life.held = row && { row, y: row.box.y };
  }

  /** `maintainVisibleContentPosition`: a list scrolls as far as its first row in sight has moved, at its top, too. */
  private followFirstRow(view: View) {
    const { life, props } = view;
    const holding = props.maintainVisibleContentPosition as Holding | undefined;
    life.rows =
      holding &&
      contentOf(view)
        ?.children.slice(holding.minIndexForVisible)
        .map(row => row.life);
    // Two rows of 100 inserted above move the held row from 200 to 400, so a list at 250 goes on
    // to 450. This works because `rows` holds lives, whose boxes are renewed by the layout. Half a
    // point or less counts as no movement.
    const way = holding && life.held ? life.held.row.box.y - life.held.y : 0;
    if (Math.abs(way) <= 0.5) return;
    const { x, y } = life.scrolled;
    // Without a threshold this is never true. With one, a list that close to its start goes to 0
    // instead of following the row.
    const isNearStart = y <= (holding?.autoscrollToTopThreshold ?? Number.NEGATIVE_INFINITY);
    life.scrolled = { x, y: isNearStart ? 0 : Math.max(y + way, this.beginningOf(view)) };
    // The position is set at once, the event follows later. By then the view may have a newer
    // version, hence the lookup by tag.
    this.inside.later(() => this.scroll(this.find(view.tag) ?? view, x, life.scrolled.y));
  }

  /** What moves beside the script sets values without asking it. */
  move(view: View, props: Scope) {
    Object.assign(this.lifeOf(view).moved, props);
    this.change();
  }

  /** Scrolls once the script is through: told of it while a finger lifts, a list would take the next press for itself. */
  command(given: View, command: string, args: unknown[]) {
    // The script may hold an older version; the shown one has the current properties, on which the
    // limits of scrolling depend.
    const view = this.byTag.get(given.tag) ?? given;
    const { inside } = this;
    if (command === 'scrollTo') inside.later(() => this.scrollTo(view, Number(args[0]), Number(args[1])));
    else if (command === 'scrollToEnd') inside.later(() => this.scroll(view, 0, this.roomToScroll(view)));
    else this.onCommand(view, command, args);
  }

  /** Native code goes no further than there is something. */
  private scrollTo(view: View, x: number, y: number) {
    // The limits come from boxes, so the layout has to be current. With content of 1000 in a view
    // of 600, a wish for 900 ends at 400.
    this.lay();
    const wide = Math.max(0, contentSize(view).width - view.life.box.width);
    const high = this.roomToScroll(view);
    const across = Math.min(Math.max(x, 0), wide) - this.hiddenAtStart(view);
    this.scroll(view, across, Math.min(Math.max(y, this.beginningOf(view)), high));
  }

  /** Scripts count from the left; a row that begins at the right has all that is hidden there. */
  private hiddenAtStart(view: View): number {
    // With content 500 wide in a view of 200, 300 are hidden. From right to left, the script's 300
    // is therefore kept as 0 and its 0 as -300; `scroll` adds the 300 again before it tells the
    // script.
    return this.size.isRtl ? Math.max(0, contentSize(view).width - view.life.box.width) : 0;
  }

  /** Apple's lists may begin above their content. */
  beginningOf({ props }: View): number {
    const { top = 0 } = (props.contentInset ?? {}) as { top?: number };
    return this.inside.system === 'ios' ? -top : 0;
  }

  /** How far down a view can be scrolled; some keep room for the keyboard below their content. */
  roomToScroll(view: View): number {
    // Uses `propsOf`, so room for the keyboard that was set beside the script counts. Content of
    // 1000 with 300 below it, in a view of 600, can be scrolled by 700.
    const { contentInset, contentInsetBottom = 0 } = propsOf(view);
    const { bottom = 0 } = (contentInset ?? {}) as { bottom?: number };
    const below = this.inside.system === 'ios' ? bottom : Number(contentInsetBottom);
    return Math.max(0, contentSize(view).height + below - view.life.box.height);
  }

  /**
   * Takes the position as given; keeping it within limits is the caller's task. It is stored
   * before the event, so a handler that asks for the scroll position gets the new one.
   */
  scroll(view: View, x: number, y: number) {
    const { width, height } = view.life.box;
    const content = contentSize(view);
    view.life.scrolled = { x, y };
    this.change();
    this.tell(view, 'topScroll', {
      contentOffset: { x: x + this.hiddenAtStart(view), y },
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width, height },
      contentInset: {
        top: 0,
        left: 0,
        right: 0,
        bottom: 0,
        ...(view.props.contentInset as object | undefined),
      },
      zoomScale: 1,
      velocity: { x: 0, y: 1 },
    });
  }

  /** An event as the system sends it: "topClick", "topScroll". */
  tell(view: View, event: string, payload: Scope = {}) {
    const { engine } = this.inside;
    // `topScroll` becomes `onScroll` for those who listen beside the script.
    this.onEvent(view.tag, `on${event.slice(3)}`, payload);
    try {
      this.handler(view.life.handle, event, engine.copy({ target: view.tag, ...payload }));
    } catch (error) {
      // What a handler throws is reported here and goes no further, so the caller's remaining
      // events still go out.
      this.inside.fault(error);
    }
  }

  find(tag: number): View | undefined {
    return this.byTag.get(tag);
  }

  get shown(): readonly View[] {
    return this.roots;
  }

  /** Every view, parents first. */
  all(): View[] {
    return Array.from(this.byTag.values());
  }
}
