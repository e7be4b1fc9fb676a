/*
 * Builds the HTML document of a Quill editor that lives in a web view and talks to the app through
 * messages. `startEditor` creates the editor and then `window.editorCall`, which runs an entry of
 * `calls` and posts its answer with the id it was given; events carry a name instead of an id.
 * `ready` goes out once both exist, so a call made before it finds nothing to run. `getSentHtml`
 * and a following `setText('')` share `sent`: if "Hello" was sent and "Hello you" stands there
 * now, the difference keeps " you" in the field.
 */
import { buildHtml } from '@/common/htmlPages';
import { scriptLiteral } from '@/platform/webView/script';

import { engineCss, engineScript } from './engine';

/**
 * Everything but `css` and `isRTL` travels to the page as one literal and is what `startEditor`
 * gets as `settings`, so a field added here arrives there without further work, provided
 * `scriptLiteral` can write it. The page reads the settings once, while it starts. Later changes
 * have to go through `editorCall`: `setHtml` for the text, `enable` for editing, `addCss` for
 * styles. The placeholder and the label have no such call, so a new value for them needs a new
 * page.
 */
export interface PageSettings {
  /**
   * An empty text skips `fill`. Otherwise `isStored` is true just while the text is converted,
   * which lets the matcher keep foreign elements whole. In `<p>a</p><hr><p>b</p>` the `hr` has no
   * paragraph around it, so it becomes a `kept-block` that holds its own source and hands it back
   * through `html()`; inside a list item it would be an inline `kept`. Pasted text meets the same
   * matchers with `isStored` false: it is taken apart and loses its colours. The contents are set
   * silently, so filling sends no `html-change`, neither here nor through `setHtml`.
   */
  html: string;
  /**
   * Given to the engine when it is constructed, which shows it while the text is empty.
   */
  placeholder: string;
  /**
   * Becomes the `aria-label` of the element that is edited, next to its role of a multiline
   * textbox. Without it a screen reader would have no name for the field, as the page holds no
   * other label.
   */
  label: string; // spoken
  /**
   * Reaches the engine inverted, as `readOnly`. `enable` may change it afterwards, and takes
   * anything but `false` for yes, a missing value included. While editing is off the engine
   * ignores changes made as 'user', so `insertText`, `deleteText`, `format` and `completeMention`
   * leave the text alone, but `setText` works as 'api' and still empties it. It then stops before
   * it blurs and focuses, so that no keyboard opens for a field nobody can write in.
   */
  isEditable: boolean;
  /**
   * Listed behind `engineCss`, since of two rules with equal weight the later one wins. Styles
   * that come while the page is open go through `addCss`, which appends another style element to
   * the head instead of replacing these.
   */
  css: string;
  /**
   * Sets the direction of the box around the edited element, which inherits it. Rows of lists
   * don't follow it: `OwnSideRow` gives each a `dir` of `auto`, so an Arabic row in a
   * left-to-right page has its sign on the right.
   */
  isRTL: boolean;
}

/**
 * Runs in the editor's page, as text: phones keep no source of their functions. Calls come in as `editorCall`, answers
 * and events go out as messages.
 */
const pageScript = `
(function () {
  var tell = function (message) { window.ReactNativeWebView.postMessage(JSON.stringify(message)); };
  // Android's web views lack it before version 85. The engine gives it texts alone.
  if (!String.prototype.replaceAll)
    String.prototype.replaceAll = function (text, other) { return this.split(text).join(other); };
  var Embed = Quill.import('blots/embed');
  class Mention extends Embed {
    static create(value) {
      var node = super.create();
      Object.keys(value).forEach(function (key) { node.dataset[key] = value[key]; });
      node.textContent = value.denotationChar + value.value;
      return node;
    }
    static value(node) {
      var text = (node.textContent || '').replace(/\\uFEFF/g, '');
      var value = node.dataset.denotationChar === undefined
        ? { value: text, denotationChar: '' }
        : { value: node.dataset.value || '', denotationChar: node.dataset.denotationChar };
      var href = node.dataset.href || node.getAttribute('href');
      if (href) value.href = href;
      return value;
    }
    html() {
      var value = Mention.value(this.domNode);
      var link = document.createElement('a');
      link.className = Mention.className;
      link.dataset.value = value.value;
      link.dataset.denotationChar = value.denotationChar;
      if (value.href) link.setAttribute('href', value.href); // sites may keep nothing else of it
      link.textContent = value.denotationChar + value.value;
      return link.outerHTML;
    }
  }
  Mention.blotName = 'mention';
  Mention.tagName = 'a';
  Mention.className = 'bp-suggestions-mention';
  Quill.register(Mention);
  // The sign of a list's row stands where its words begin.
  var Row = Quill.import('formats/list');
  class OwnSideRow extends Row {
    static create(value) {
      var node = super.create(value);
      node.dir = 'auto';
      return node;
    }
  }
  Quill.register(OwnSideRow, true);
  var Inline = Quill.import('blots/inline');
  ['mark', 'small', 'kbd', 'ins', 'del', 'cite'].forEach(function (name) {
    class Marked extends Inline {}
    Marked.blotName = name;
    Marked.tagName = name.toUpperCase();
    Quill.register(Marked);
  });

  // What the engine would take apart goes back to the site as it came: writers see it, and can only delete it as a whole.
  var spans = ['colspan', 'rowspan'];
  var wholes = 'script,style,template,hr,figure,details,dl,audio,video,iframe,object,embed,form,svg,math,canvas,table';
  // Tables without these the engine can hold. Android's web views know no :has() before version 105.
  var tableParts = 'th,caption,td p,td div,td ul,td ol,td br,' + spans.map(function (name) { return '[' + name + ']'; });
  var shown = /^(table|caption|thead|tbody|tfoot|tr|th|td|p|div|ul|ol|li|dl|dt|dd|hr|br|b|strong|i|em|img)$/;
  var hidden = /^(script|style|template)$/;
  // Nothing of it may run here.
  var picture = function (node) {
    if (node.nodeType === 3) return document.createTextNode(node.data);
    var name = node.localName || '';
    var copy = document.createElement(shown.test(name) ? name : 'span');
    if (name === 'img' && /^https?:/.test(node.src)) copy.src = node.src;
    if (node.nodeType !== 1 || hidden.test(name)) return copy;
    spans.forEach(function (span) { if (node.hasAttribute(span)) copy.setAttribute(span, node.getAttribute(span)); });
    node.childNodes.forEach(function (child) { copy.appendChild(picture(child)); });
    return copy;
  };
  var kept = function (Base, name) {
    class Kept extends Base {
      static create(html) {
        var node = super.create();
        var source = new DOMParser().parseFromString('<body>' + html, 'text/html').body;
        var copy = picture(source);
        if (!copy.textContent.trim() && !copy.querySelector('img,hr'))
          copy.textContent = source.querySelector('iframe,video,audio') ? '\u25b6' : '\u2026';
        copy.contentEditable = 'false';
        node.appendChild(copy);
        node.keptHtml = html;
        return node;
      }
      static value(node) { return node.keptHtml; }
      html() { return this.domNode.keptHtml; }
    }
    Kept.blotName = name;
    Kept.className = 'ql-' + name;
    Kept.tagName = Base === Embed ? 'span' : 'div';
    Quill.register(Kept);
  };
  kept(Embed, 'kept');
  kept(Quill.import('blots/block/embed'), 'kept-block');
  var Delta = Quill.import('delta');
  // Composers turn paragraphs into plain blocks and back. What was none must not become one.
  var sourceOf = function (node) {
    node.querySelectorAll('div').forEach(function (block) {
      if (block.attributes.length > 0 || block.querySelector('div,p,ul,ol,table,figure')) return;
      var paragraph = document.createElement('p');
      paragraph.append.apply(paragraph, block.childNodes);
      block.replaceWith(paragraph);
    });
    return node.outerHTML.replace(/<(\\/?)div>/g, '<$1div >');
  };

  window.startEditor = function (settings) {
    var quill = new Quill('#editor', {
      modules: { toolbar: false },
      placeholder: settings.placeholder,
      readOnly: !settings.isEditable,
    });
    // The Tab key leaves the field, as everywhere.
    delete quill.keyboard.bindings.Tab;
    quill.root.setAttribute('role', 'textbox');
    quill.root.setAttribute('aria-multiline', 'true');
    quill.root.setAttribute('aria-label', settings.label);
    var isStored = false; // and not pasted
    quill.clipboard.addMatcher(wholes, function (node, delta) {
      if (!isStored || (node.localName === 'table' && !node.querySelector(tableParts))) return delta;
      var isInLine = node.parentNode.closest('p,li,h1,h2,h3,h4,h5,h6,blockquote,pre,td,a');
      return new Delta().insert(isInLine ? { kept: sourceOf(node) } : { 'kept-block': sourceOf(node) });
    });
    // The colours of another page were made for its ground.
    quill.clipboard.addMatcher(Node.ELEMENT_NODE, function (node, delta) {
      return isStored ? delta : delta.compose(new Delta().retain(delta.length(), { color: null, background: null }));
    });
    var fill = function (text) {
      isStored = true;
      var contents = quill.clipboard.convert({ html: '<body>' + text });
      isStored = false;
      quill.setContents(contents, 'silent');
    };
    if (settings.html) fill(settings.html);
    var html = function () {
      var isEmpty = quill.getLength() < 2 && !quill.root.querySelector('.ql-kept-block');
      return isEmpty ? '' : quill.getSemanticHTML().replace(/&nbsp;/g, ' ');
    };
    var textBefore = function (index) {
      return quill.getContents(0, index).ops.map(function (op) {
        return typeof op.insert === 'string' ? op.insert : ' ';
      }).join('');
    };
    var word = function () {
      var range = quill.getSelection();
      return range ? textBefore(range.index).split(/\\s/).pop() : '';
    };
    var event = function (name, data) { tell({ event: name, data: data }); };
    // What is typed while a text is sent belongs to the next one.
    var sent = null;
    var typedSince = function () {
      var changes = sent ? sent.diff(quill.getContents()).ops : [];
      return changes.filter(function (change) { return change.insert; });
    };
    var told = '';
    var tellSelection = function (range) {
      var formats = range ? quill.getFormat(range) : {};
      told = JSON.stringify(formats);
      event('selection-change', { range: range, formats: formats });
    };
    // A format that is switched, or a key such as Enter, changes what the buttons show: the engine tells nobody.
    var tellFormats = function () {
      var range = quill.getSelection();
      if (range && JSON.stringify(quill.getFormat(range)) !== told) tellSelection(range);
    };
    var calls = {
      getHtml: html,
      getSentHtml: function () { sent = quill.getContents(); return html(); },
      setText: function (text) {
        if (text) { quill.setText(text, 'api'); return; }
        quill.setContents(typedSince(), 'api');
        sent = null;
        if (!quill.isEnabled()) return;
        // The keyboard forgets its suggestions for the old text only when the field is left. No letter may fall between.
        quill.blur();
        quill.focus();
        quill.setSelection(quill.getLength(), 0, 'api');
      },
      setHtml: fill,
      getSelection: function () { return quill.getSelection(); },
      setSelection: function (index, length) { quill.setSelection(index, length, 'api'); },
      getContents: function (index, length) { return quill.getContents(index, length).ops; },
      getBounds: function (index) { return quill.getBounds(index); },
      insertText: function (index, text, formats) {
        var range = quill.getSelection();
        quill.insertText(index, text, formats || {}, 'user');
        // Writing goes on behind it. A later call would take the caret away from whoever types on.
        if (range && range.index === index && !range.length) quill.setSelection(index + text.length, 0, 'api');
      },
      insertEmbed: function (index, kind, value) { quill.insertEmbed(index, kind, value, 'user'); },
      completeMention: function (typed, value) {
        var caret = quill.getSelection(true).index;
        // Whoever types on is further by now.
        var start = textBefore(caret).lastIndexOf(typed);
        if (start < 0) return;
        var change = new Delta().retain(start).delete(typed.length).insert({ mention: value }).insert(' ');
        quill.updateContents(change, 'user');
        quill.setSelection(caret - typed.length + 2, 0, 'api');
      },
      deleteText: function (index, length) { quill.deleteText(index, length, 'user'); },
      formatText: function (index, length, formats) { quill.formatText(index, length, formats, 'user'); },
      format: function (name, value) { quill.focus(); quill.format(name, value, 'user'); tellFormats(); },
      focus: function () { quill.focus(); },
      blur: function () { quill.blur(); },
      hasFocus: function () { return quill.hasFocus(); },
      enable: function (isEnabled) { quill.enable(isEnabled !== false); },
      update: function () { quill.update(); },
      addCss: function (css) {
        document.head.appendChild(document.createElement('style')).textContent = css;
      },
    };
    window.editorCall = function (id, name, values) {
      var answer = calls[name].apply(null, values);
      tell({ id: id, answer: answer === undefined ? null : answer });
    };
    // A key such as Enter changes the text first and moves the caret after it.
    quill.on('text-change', function () {
      setTimeout(function () {
        event('html-change', { html: html(), word: word() });
        tellFormats();
      });
    });
    quill.on('selection-change', function (range, before) {
      tellSelection(range);
      if (range && !before) event('focus');
      if (!range && before) event('blur');
    });
    var size = function () {
      event('dimensions-change', { width: quill.root.clientWidth, height: quill.root.scrollHeight });
    };
    new ResizeObserver(size).observe(quill.root);
    tell({ event: 'ready' });
    size();
  };
})();
`;

/** A script of the engine's that held the end of one would end it in the page. */
const inPage = (script: string) => `<script>${script.replaceAll('</script', '<\\/script')}</script>`;

/**
 * The order of the parts matters, as each script runs as soon as it is read. The box must exist
 * before `startEditor` looks for `#editor`, the engine must have defined `Quill` before
 * `pageScript` registers its formats with it, and `pageScript` must have defined `startEditor`
 * before the last script calls it. That last one passes through `inPage` as well: a text that
 * contains `</script` would otherwise end the script in the middle of its literal. In a string
 * `<\/script` reads as the same letters, so the editor receives the text unchanged.
 */
export const editorPage = ({ css, isRTL, ...settings }: PageSettings): string =>
  buildHtml(
    [
      `<div id="editor" dir="${isRTL ? 'rtl' : 'ltr'}"></div>`,
      inPage(engineScript),
      inPage(pageScript),
      inPage(`startEditor(${scriptLiteral(settings)})`),
    ].join(''),
    [engineCss, css],
  );
