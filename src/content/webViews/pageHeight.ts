import { windowSize } from '@/config/theme/windowSize';

/**
 * A script that calls `report` with the height of the page's content, in its pixels, at the start and at every
 * change. `isFollowed`: the view becomes as high as it is told.
 */
export const watchHeight = (report: string, isFollowed = true): string => `
(function () {
  var report = ${report};
  var last = 0;
  var told = 0;
  var steps = 0;
  var waiting = 0;
  var view = {};
  var heights = new WeakMap();
  // Where something is moving to counts, not how far it has come.
  var endsOfMoves = function () {
    var ends = new Map();
    (document.getAnimations ? document.getAnimations() : []).forEach(function (move) {
      var element = move.effect.target;
      var end = move.effect.getKeyframes().pop();
      if (!move.effect.pseudoElement) ends.set(element, Object.assign(ends.get(element) || {}, end));
    });
    return ends;
  };
  var heightsOf = function (element, look, end) {
    // The height in a look tells of the content, too. One that a script has set is its own business.
    var isWritten = element.computedStyleMap && element.style && !/px/.test(element.style.height);
    return {
      height: isWritten ? parseFloat(end.height || element.computedStyleMap().get('height')) : NaN,
      'min-height': parseFloat(end.minHeight || look.minHeight)
    };
  };
  var showsPicture = function (element) {
    return [element, element.parentElement].some(function (each) {
      return each !== document.body && getComputedStyle(each).backgroundImage !== 'none';
    }) || Array.from(element.children).some(function (child) {
      return getComputedStyle(child).position === 'absolute' && child.clientHeight >= element.clientHeight;
    });
  };
  // What is as high as a part of the view (50vh) would grow with each report. Style sheets of other hosts can't be
  // read: it is known by changing when the view does. It gets the height that it has in the phone's window; only
  // what would fill that with nothing, as themes let short pages do, becomes as high as its content.
  var hold = function () {
    var before = view;
    view = { height: document.documentElement.clientHeight, width: window.innerWidth };
    var isResized = view.height !== before.height && view.width === before.width;
    var toWindow = (${windowSize().height} - view.height) / (view.height - before.height);
    var ends = endsOfMoves();
    var held = [];
    document.querySelectorAll('body, body *').forEach(function (element) {
      var look = getComputedStyle(element);
      var was = heights.get(element);
      var now = heightsOf(element, look, ends.get(element) || {});
      heights.set(element, now);
      if (!isResized || !was || look.position === 'fixed') return;
      Object.keys(now).forEach(function (name) {
        var growth = now[name] - was[name];
        if (!growth) return;
        var isKept = name === 'height' || showsPicture(element);
        held.push({ element: element, name: name, height: isKept ? now[name] + growth * toWindow + 'px' : '0' });
      });
    });
    held.forEach(function (each) {
      each.element.style.setProperty(each.name, each.height, 'important');
      heights.delete(each.element);
    });
  };
  var measure = function (isDue) {
    var body = document.body;
    if (!body) return;
    if (${isFollowed}) {
      body.style.setProperty('min-height', '0', 'important'); // themes let short pages fill the window
      hold();
    }
    var top = body.getBoundingClientRect().top + window.pageYOffset; // a first heading pushes the body down
    var bottom = parseFloat(getComputedStyle(body).marginBottom) || 0;
    var height = Math.ceil(top + Math.max(body.offsetHeight, body.scrollHeight) + bottom);
    if (height === last || (waiting && height > last)) return;
    clearTimeout(waiting);
    waiting = 0;
    // What still grows with each higher view comes to rest: in a row every further step waits twice as long. What only
    // unfolds is hardly held up.
    if (isDue !== true) {
      steps = height > last && Date.now() - told < 300 ? steps + 1 : 0;
      if (steps > 5) {
        waiting = setTimeout(function () { waiting = 0; measure(true); }, 20 << Math.min(steps - 5, 20));
        return;
      }
    }
    told = Date.now();
    last = height;
    // Just as high as the phone's window: it may only fill that, which a higher view tells.
    report(height === view.height && height === ${windowSize().height} ? height + 1 : height);
  };
  if (window.ResizeObserver && document.body) new ResizeObserver(measure).observe(document.body);
  document.addEventListener('load', measure, true);
  window.addEventListener('load', measure);
  window.addEventListener('resize', measure);
  measure();
})();`;
