/*
 * Imitates web views: each reports a load, and one whose HTML calls `startEditor` also gets a text
 * editor, kept in `editors` by the view's tag. Script calls arrive as injected source in
 * `command`, are taken apart, run by `answer` and sent back as a message with the same id. Edits
 * by script and by the member meet in `change`, and focus in `focus`, which opens and closes the
 * keyboard. A page has to be loaded first: before that, calls are dropped and `write` throws.
 */
import type { Inside } from '../inside';
import { propsOf, type View } from '../view';
import type { Views } from '../views';
import type { keyboard as makeKeyboard } from './keyboard';

type Keyboard = Pick<ReturnType<typeof makeKeyboard>, 'open' | 'close'>;

interface Editor {
  /**
   * Plain text with a newline between paragraphs; `htmlOf` makes the HTML from it when needed.
   */
  text: string;
  hasFocus: boolean;
  isViewFocused?: boolean; // by the system, which the page itself can't ask for
}

const lineHeight = 20; // points
const letterWidth = 8; // points

const isWebView = ({ name }: View) => name === 'RNCWebView';
const sourceOf = (view: View) => propsOf(view).newSource as { uri?: string; html?: string } | undefined;
/**
 * The ampersand goes first; otherwise `<` would become `&lt;` and then `&amp;lt;`.
 */
const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
/**
 * Two lines `a` and `b` give `<p>a</p><p>b</p>`; an empty text gives an empty string, not an empty
 * paragraph.
 */
const htmlOf = ({ text }: Editor) => (text ? `<p>${escaped(text).replaceAll('\n', '</p><p>')}</p>` : '');

/**
 * Undoes `htmlOf`. Borders between paragraphs must become newlines before the other tags are
 * dropped, and `&amp;` comes last so that `&amp;lt;` ends as `&lt;` and not as `<`.
 */
const plain = (html: unknown) =>
  String(html ?? '')
    .replaceAll(/<\/(p|div)>\s*<\1>/g, '\n')
    .replace(/<[^>]*>/g, '')
    .replaceAll('&lt;', '<')
    .replaceAll('&amp;', '&');

/** Web pages: they load at once, and the text editor's answers as its script does. */
export function webPages(inside: Inside, views: Views, keyboard: Keyboard) {
  const editors = new Map<number, Editor>();
  const say = (view: View, message: object) =>
    views.tell(view, 'topMessage', {
      data: JSON.stringify(message),
      url: 'about:blank',
      loading: false,
      title: '',
    });
  const tellEvent = (view: View, event: string, data?: unknown) => say(view, { event, data });

  /** Long lines are broken as wide as the editor is. */
  const linesOf = (view: View, text: string) => {
    // The width below is known only after layout.
    views.lay();
    // A width of 320 holds 40 letters. At least 1, because a range from 1 to 0 is an invalid
    // pattern.
    const letters = Math.max(1, Math.floor(view.life.box.width / letterWidth));
    // At 40 letters, a line of 90 becomes three. An empty line matches nothing and is kept as one
    // empty string. The `u` flag keeps surrogate pairs whole.
    return text.split('\n').flatMap(line => line.match(new RegExp(`.{1,${letters}}`, 'gu')) ?? ['']);
  };
  const show = (view: View, { text }: Editor) => {
    const lines = linesOf(view, text);
    view.life.written = lines;
    const height = lineHeight * lines.length;
    tellEvent(view, 'dimensions-change', { width: view.life.box.width, height });
  };

  const load = (view: View) => {
    const source = sourceOf(view);
    const page = {
      url: source?.uri || 'about:blank',
      loading: false,
      title: '',
      canGoBack: false,
      canGoForward: false,
    };
    views.tell(view, 'topLoadingStart', { ...page, loading: true, navigationType: 'other' });
    views.tell(view, 'topLoadingFinish', page);
    // The `s` flag lets the settings span several lines. A page without the call leaves `settings`
    // undefined and ends here as an ordinary page.
    const [, settings] = /startEditor\((\{.*?\})\)<\/script>/s.exec(source?.html ?? '') ?? [];
    if (settings === undefined) return;
    const { html = '' } = JSON.parse(settings) as { html?: string };
    const editor = { text: plain(html), hasFocus: false };
    // Registered before `ready` is told, so that a call made in reply finds its editor.
    editors.set(view.tag, editor);
    tellEvent(view, 'ready');
    show(view, editor);
  };

  /** A script gets no keyboard, unless Android's web view has the focus, or Apple's is told to show it. */
  const mayFocus = (view: View, { isViewFocused }: Editor) =>
    inside.system === 'android' ? isViewFocused : propsOf(view).keyboardDisplayRequiresUserAction === false;

  const focus = (view: View, editor: Editor, hasFocus: boolean) => {
    // Repeats send no events, and a blur that comes back from the keyboard while it closes stops
    // here, since `hasFocus` is set before the keyboard is called.
    if (editor.hasFocus === hasFocus) return;
    editor.hasFocus = hasFocus;
    editor.isViewFocused = hasFocus;
    tellEvent(view, hasFocus ? 'focus' : 'blur');
    // The view is looked up again, as it may be gone by the time the keyboard calls back.
    if (hasFocus) keyboard.open(view.tag, () => views.find(view.tag) && focus(view, editor, false));
    else keyboard.close(view.tag);
  };

  function change(view: View, editor: Editor, text: string) {
    editor.text = text;
    const range = { index: text.length, length: 0 };
    show(view, editor);
    // `word` is what follows the last white space: `wor` for `hello wor`, and empty after a
    // trailing space.
    tellEvent(view, 'html-change', { html: htmlOf(editor), word: text.split(/\s/).pop() });
    tellEvent(view, 'selection-change', { range, formats: {} });
  }

  // Questions return their value; edits and focus changes return null, also when the focus was
  // refused.
  function answer(view: View, editor: Editor, name: string, values: unknown[]): unknown {
    if (name === 'getHtml' || name === 'getSentHtml') return htmlOf(editor);
    if (name === 'hasFocus') return editor.hasFocus;
    if (name === 'getSelection') return editor.hasFocus ? { index: editor.text.length, length: 0 } : null;
    // Bottom of the line that holds the given index: with 40 letters to a line, index 50 lies in
    // the second, so 40 points.
    if (name === 'getBounds')
      return { bottom: lineHeight * linesOf(view, editor.text.slice(0, Number(values[0]))).length };
    if (name === 'setText' || name === 'setHtml') change(view, editor, plain(values[0]));
    // Added at the end, where the cursor stands in this editor; the first value isn't used.
    if (name === 'insertText') change(view, editor, editor.text + plain(values[1]));
    if (name === 'focus' && mayFocus(view, editor)) focus(view, editor, true);
    if (name === 'blur') focus(view, editor, false);
    return null;
  }

  return {
    appear(view: View) {
      if (isWebView(view)) inside.later(() => load(view), 20);
    },
    command(view: View, command: string, [script]: unknown[]) {
      const editor = editors.get(view.tag);
      // Marks only the system's focus. On Android this lets a later `focus` call from the script
      // pass `mayFocus`.
      if (command === 'requestFocus' && editor) inside.later(() => (editor.isViewFocused = true), 2);
      // Takes `editorCall(7, "setText", ["hi"]); true;` apart into 7, `setText` and `["hi"]`.
      // Other scripts don't match and are ignored.
      const [, id, name, values] = /^editorCall\((\d+), "(\w+)", (.*)\); true;$/s.exec(String(script)) ?? [];
      if (command !== 'injectJavaScript' || !editor || !name) return;
      const given = JSON.parse(values ?? '[]') as unknown[];
      // `answer` runs before `say`, so the events of an edit go out ahead of its reply.
      inside.later(() => say(view, { id: Number(id), answer: answer(view, editor, name, given) }), 2);
    },
    isEditor: (view: View) => editors.has(view.tag),
    /** The member presses a link in the page with these words; false when there is none. */
    pressLink(words: string, url: string): boolean {
      // The words are sought in the raw HTML, and of several pages the last one counts.
      const page = views.all().findLast(view => isWebView(view) && sourceOf(view)?.html?.includes(words));
      if (!page) return false;
      const request = {
        url,
        loading: false,
        title: '',
        canGoBack: false,
        canGoForward: false,
        lockIdentifier: 1,
      };
      if (inside.system === 'ios')
        views.tell(page, 'topShouldStartLoadWithRequest', {
          ...request,
          navigationType: 'click',
          mainDocumentURL: url,
          isTopFrame: true,
          hasTargetFrame: true,
        });
      // Android's half asks past the view, and leaves out how the page came to it.
      else
        inside.call('RNCWebViewMessagingModule', 'onShouldStartLoadWithRequest', {
          nativeEvent: { ...request, target: page.tag },
          messagingModuleName: propsOf(page).messagingModuleName,
        });
      return true;
    },
    /** The cursor stands in an editor, and the keyboard is open. */
    get hasFocus() {
      return Array.from(editors.values()).some(editor => editor.hasFocus);
    },
    /** The member types into the editor. */
    write(view: View, text: string) {
      const editor = editors.get(view.tag);
      if (!editor) throw new Error('This web page is no editor');
      // A member's touch doesn't have to pass `mayFocus`. The text then replaces the old one
      // entirely.
      focus(view, editor, true);
      change(view, editor, text);
    },
  };
}
