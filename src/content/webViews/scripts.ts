import { scriptLiteral } from '@/platform/webView/script';

// Builders of scripts for pages. A body is script text, and may end in a comment; it runs in the page and sees
// nothing of the app.

export const tryCatchBlock = (body: string, isLogged = true): string =>
  `try { ${body}\n} catch (error) { ${isLogged ? 'console.log(error);' : ''} }`;

export const setTimeoutBlock = (body: string, delay = 0): string =>
  `setTimeout(function () { ${body}\n}, ${delay});`;

/** For customers' code. */
export const callFunctionBlock = (code: string): string => `(${code})();`;

/** The text arrives as it is, whatever signs it holds. */
export const callFunctionWithArgBlock = (code: string, text: string): string =>
  `(${code})(\`${text.replace(/\\|`|\$(?=\{)/g, '\\$&')}\`);`;

const addStyle = `function (css) {
  var head = document.getElementsByTagName('head')[0];
  if (!head) return;
  var style = document.createElement('style');
  style.type = 'text/css';
  style.appendChild(document.createTextNode(css));
  head.appendChild(style);
}`;

const known = new Map<string, string>();

/** Adds style sheets to a page, the last one first, so that the first has the last word. */
export function generateInjectCssScript(...sheets: readonly string[]): string {
  const key = scriptLiteral(sheets);
  let script = known.get(key);
  if (script === undefined) {
    script = sheets
      .map(css => tryCatchBlock(callFunctionWithArgBlock(addStyle, css)))
      .reverse()
      .join('\n');
    if (known.size >= 50) known.clear();
    known.set(key, script);
  }
  return script;
}
