import type { Scope } from './engine';
import type { Point } from './gestures';
import type { Phone } from './phone';
import { type Cramped, isTiny, look, type Seen, textsIn, viewAt } from './sight';
import {
  isPager,
  isScrolling,
  isSwitch,
  isText,
  isTextInput,
  isWithin,
  propsOf,
  textOf,
  type View,
} from './view';

const pause = (milliseconds: number) =>
  new Promise<void>(resolve => {
    setTimeout(resolve, milliseconds);
  });

const isWaiting = (view: View) =>
  /ActivityIndicator|AndroidProgressBar/.test(view.name) && propsOf(view).animating !== false;

/** A button that can't be pressed yet. */
function isDisabled(view: View): boolean {
  for (let each: View | undefined = view; each; each = each.parent) {
    const { accessibilityState, onResponderRelease } = propsOf(each);
    if (onResponderRelease)
      return (accessibilityState as { disabled?: boolean } | undefined)?.disabled === true;
  }
  return false;
}

/** Words without a colour are black on phones, on dark grounds, too. */
const isWithoutColor = (view: View): boolean =>
  propsOf(view).color === undefined &&
  view.children.some(child =>
    child.name === 'RCTRawText' ? String(child.props.text).trim() !== '' : isWithoutColor(child),
  );

const isMeant = (name: string | RegExp, text: string) =>
  typeof name === 'string' ? text === name : name.test(text);

interface Navigation {
  navigate(route: Scope): void;
  dispatch(action: Scope): void;
  _navigator: { getRootState(): unknown } | null;
}
type FindRoute = (state: unknown) => { name: string } | null;

/** What a member does with a phone, and sees on it. */
export function hand(phone: Phone) {
  const { views, engine, system } = phone;
  const see = () => look(views, system);
  const texts = () => {
    const question = phone.dialogs.shown.at(-1); // lies over everything
    return question ? [question.title, question.message] : textsIn(see());
  };

  /** Waits for something; without it, tells what is there in its place. */
  async function until<T>(what: string, find: () => T | undefined | false, patience = 15_000): Promise<T> {
    const end = Date.now() + patience;
    for (;;) {
      const found = find();
      if (found) return found;
      if (Date.now() > end)
        throw new Error(`Not seen: ${what}. There is: ${texts().join(' | ').slice(0, 1500)}`);
      await pause(30);
    }
  }

  /** By its text, its spoken name, or its name for tests. */
  const isNamed = (view: View, name: string | RegExp) => {
    const { accessibilityLabel, testID, placeholder } = propsOf(view);
    const names = [accessibilityLabel, testID, placeholder, textOf(view)].map(each => String(each ?? ''));
    return names.some(each => isMeant(name, each));
  };
  /** The innermost, and of several the one drawn last. */
  const find = (name: string | RegExp): Seen | undefined => see().findLast(({ view }) => isNamed(view, name));

  const longList = 200; // points high: a member looks for more in it

  /** Scrolls to something, up or down; else on in search of it: long lists draw their rows only then. */
  function searchFurther(isWanted: (view: View) => boolean) {
    const list = see().findLast(({ view, box }) => isScrolling(view) && box.height > longList)?.view;
    if (!list) return;
    const known = views
      .all()
      .findLast(each => each.life.box.height > 0 && isWanted(each) && isWithin(each, list));
    const { x, y } = list.life.scrolled;
    const { height } = list.life.box;
    const way = known ? known.life.at.y - list.life.at.y - height / 2 : height / 2;
    const wanted = Math.min(Math.max(y + way, views.beginningOf(list)), views.roomToScroll(list));
    if (Math.abs(wanted - y) > 1) views.scroll(list, x, wanted);
  }

  let time = 0; // ms: a finger that takes its time
  function touch(view: View, x: number, y: number) {
    const touched = {
      identifier: 1,
      target: view.tag,
      pageX: x,
      pageY: y,
      locationX: 1,
      locationY: 1,
      force: 1,
      timestamp: (time += 1000),
    };
    views.tell(view, 'topTouchStart', { ...touched, touches: [touched], changedTouches: [touched] });
    const lifted = { ...touched, timestamp: (time += 100) };
    views.tell(view, 'topTouchEnd', { ...lifted, touches: [], changedTouches: [lifted] });
    const { on, value = on } = propsOf(view); // Android's name, Apple's name
    if (isSwitch(view)) views.tell(view, 'topChange', { value: !value });
    phone.gestures.tap(view, { x, y });
    for (let each: View | undefined = view; each; each = each.parent)
      if (isTextInput(each) && propsOf(each).editable !== false) phone.keyboard.focus(each);
  }

  /** Nothing moves any more, and no request is on its way. */
  async function settled(patience = 10_000) {
    const end = Date.now() + patience;
    while (Date.now() < end) {
      await pause(30);
      if (phone.network.waiting === 0 && performance.now() - views.changedAt > 150) return;
    }
  }

  const middleOf = ({ box }: Seen) => [box.x + box.width / 2, box.y + box.height / 2] as const;
  /** What a finger meets that goes for this view; nothing when something else lies over it. */
  function reach(wanted: Seen): View | undefined {
    if (isTiny(wanted.box)) return undefined; // it only begins to open: what lies in it isn't there yet
    const [x, y] = middleOf(wanted);
    const { height, insets } = views.size;
    if (y > height - phone.keyboard.height) {
      phone.keyboard.close();
      return undefined; // the page moves before the finger comes down
    }
    if (system === 'android' && y > height - insets.bottom) return undefined; // the system's own buttons
    const met = viewAt(see(), x, y);
    return met && (isWithin(met, wanted.view) || isWithin(wanted.view, met)) ? met : undefined;
  }

  /** A question of the system's lies over everything: only its own buttons can be pressed. */
  async function press(name: string | RegExp) {
    const { shown } = phone.dialogs;
    const act = await until(`"${String(name)}", free to be pressed`, () => {
      if (shown.length > 0) return shown.at(-1)?.buttons.find(({ text }) => isMeant(name, text))?.press;
      const seen = find(name);
      const met = seen && reach(seen);
      if (!met) searchFurther(view => isNamed(view, name));
      return seen && met && !isDisabled(seen.view) && (() => touch(met, ...middleOf(seen)));
    });
    act();
    await settled(3000);
    await checkRoom();
    checkKeyboard();
  }

  /** Somebody who can't wait: again and again, as long as it is there. */
  async function pressOften(name: string, duration = 1000) {
    const first = await until(`"${name}", free to be pressed`, () => {
      const seen = find(name);
      return seen && reach(seen) && !isDisabled(seen.view) && seen;
    });
    const end = Date.now() + duration;
    for (let seen: Seen | undefined = first; Date.now() < end; seen = find(name)) {
      const met = seen && reach(seen);
      if (seen && met && !isDisabled(seen.view)) touch(met, ...middleOf(seen));
      await pause(15);
    }
    await settled(3000);
  }

  /** What opens below the keyboard can't be seen. A question needs its answers, too. */
  function checkKeyboard() {
    const window = see().findLast(({ view }) => /^(alert)?dialog$/.test(String(propsOf(view).role)));
    if (!window || phone.keyboard.height === 0) return;
    const keyboardTop = views.size.height - phone.keyboard.height;
    const isAbove = ({ box }: Seen) => box.y + box.height <= keyboardTop;
    const words = see().filter(({ view }) => isText(view) && isWithin(view, window.view));
    const isSeen = propsOf(window.view).role === 'alertdialog' ? words.every(isAbove) : words.some(isAbove);
    if (!isSeen) phone.faults.push(new Error(`Below the keyboard: ${textOf(window.view).slice(0, 100)}`));
  }

  /** Moves a finger that came down on this; held before, it takes up what can be sorted. */
  async function drag(name: string | RegExp, by: Point, { held = 0 } = {}) {
    const { seen, met } = await until(`"${String(name)}", free to be dragged`, () => {
      const found = find(name);
      const view = found && reach(found);
      return found && view && { seen: found, met: view };
    });
    const [x, y] = middleOf(seen);
    if (!(await phone.gestures.drag(met, { x, y }, by, held))) moveAlong(met, by);
    await settled(3000);
  }

  /** What no gesture takes scrolls, or turns the page. */
  function moveAlong(from: View, { x, y }: Point) {
    const isSideways = Math.abs(x) > Math.abs(y);
    for (let each: View | undefined = from; each; each = each.parent) {
      const { scrollEnabled, horizontal } = propsOf(each);
      if (scrollEnabled === false) continue;
      const goesSideways = horizontal === true || each.name.startsWith('AndroidHorizontal');
      if (isPager(each) && isSideways) return phone.turnPage(each, (each.life.page ?? 0) - Math.sign(x));
      if (!isScrolling(each) || goesSideways !== isSideways) continue;
      const { scrolled } = each.life;
      const to = Math.max(views.beginningOf(each), scrolled.y - y);
      return isSideways
        ? views.scroll(each, Math.max(0, scrolled.x - x), scrolled.y)
        : views.scroll(each, scrolled.x, Math.min(to, views.roomToScroll(each)));
    }
  }

  /** The member turns the open picker; Android's dialog then waits for its button. */
  async function choose(moment: Date) {
    await until('a picker of dates', () => phone.dates.turn(moment));
    await settled(1000);
  }

  const findCramped = () => {
    const cramped: Cramped[] = [];
    look(views, system, cramped);
    return cramped.filter(({ view, how }) => how !== 'Cut off' || !phone.gestures.isInWideRow(view));
  };
  /** What nobody can read or press, or not as a whole, fails the journey, wherever it stands. */
  async function checkRoom() {
    const end = Date.now() + 2000;
    while (findCramped().length > 0 && Date.now() < end) await pause(100); // what opens takes a moment
    const nameOf = (view: View) => textOf(view) || String(propsOf(view).accessibilityLabel ?? view.name);
    const found = findCramped().map(({ view, how }) => `${how}: ${nameOf(view)}`);
    if (found.length > 0) phone.faults.push(new Error(found.join(' | ').slice(0, 500)));
  }

  function checkColors() {
    const plain = see().filter(({ view }) => isText(view) && isWithoutColor(view));
    if (plain.length > 0)
      phone.faults.push(new Error(`No colour for: ${plain.map(({ view }) => textOf(view)).join(' | ')}`));
  }

  async function type(name: string, text: string) {
    const { view } = await until(name, () =>
      see().findLast(each => isTextInput(each.view) && isNamed(each.view, name)),
    );
    await typeInto(view, text);
  }

  async function typeInto(view: View, text: string) {
    phone.keyboard.focus(view);
    views.tell(view, 'topChange', { text, eventCount: 1 });
    await pause(20);
    phone.keyboard.tellCaret(view);
    await pause(20);
  }

  const navigation = () => (phone.modules.find('getNavigationService') as () => Navigation)();
  async function open(name: string, params: object = {}) {
    await until('the tabs', () => navigation()._navigator?.getRootState());
    navigation().navigate(engine.copy({ name, params }) as Scope);
    await pause(20);
  }

  /** Scrolls whatever scrolls, and drags whatever can be dragged. */
  function stir() {
    for (const { view } of see().filter(each => isScrolling(each.view))) {
      const { x, y } = view.life.scrolled;
      const room = views.roomToScroll(view);
      for (const way of [30, 200, -40, 0]) views.scroll(view, x, Math.min(y + way, Math.max(y, room)));
    }
    phone.gestures.stir();
  }

  async function signIn(name: string) {
    // Their names are in the phone's language.
    const [user, password] = await until('the fields of the sign-in', () => {
      const [first, second] = see().flatMap(({ view }) => (isTextInput(view) ? view : []));
      return first && second && ([first, second] as const);
    });
    await typeInto(user, name);
    await typeInto(password, `${name}-pw`);
    await press('login_button');
    await until('the feed', () => views.all().some(({ props }) => props.role === 'article'));
    await settled();
  }

  return {
    signIn,
    pause,
    see,
    texts,
    until,
    find,
    settled,
    press,
    pressOften,
    type,
    open,
    stir,
    drag,
    choose,
    checkRoom,
    checkColors,
    async pinch(name: string, scale: number) {
      await until(`"${name}", free to be pinched`, () => {
        const seen = find(name);
        const met = seen && reach(seen);
        const [x, y] = seen ? middleOf(seen) : [0, 0];
        return met && phone.gestures.pinch(met, { x, y }, scale);
      });
    },
    /** The words stand somewhere on the screen. */
    read: (words: string, patience?: number) =>
      until(
        `"${words}"`,
        () => {
          const isThere = texts().some(text => text.includes(words));
          if (!isThere) searchFurther(view => isText(view) && textOf(view).includes(words));
          return isThere;
        },
        patience,
      ),
    /** A short message, which Android itself shows, and the app on iPhones. */
    hear: (words: string) =>
      until(`"${words}", said in short`, () =>
        [...phone.dialogs.toasts, ...texts()].some(text => text.includes(words)),
      ),
    gone: (words: string) => until(`no "${words}"`, () => !texts().some(text => text.includes(words))),
    /** The name of the screen in front. */
    route: () => {
      const findRoute = phone.modules.find('getCurrentRoute') as FindRoute | undefined; // it comes with the first screen
      return findRoute?.(navigation()._navigator?.getRootState())?.name;
    },
    back: () => navigation().dispatch(engine.copy({ type: 'GO_BACK' }) as Scope),
    isWaiting: () => see().some(({ view }) => isWaiting(view)),
    /** Types into the text editor, which is a web page. */
    async write(text: string) {
      const { view } = await until('the editor', () =>
        see().findLast(each => phone.webPages.isEditor(each.view)),
      );
      phone.webPages.write(view, text);
      await pause(20);
    },
  };
}

export type Hand = ReturnType<typeof hand>;
