/**
 * A script that calls `report` with the height of the page's content, in its pixels, at the start and at every
 * change. `isFollowed`: the view becomes as high as it is told.
 */
export const watchHeight = (report: string, isFollowed = true): string => `
(function () {
  var report = ${report};
  var last = 0;
  var view = {};
  var leastHeights = new WeakMap();
  // What is at least as high as the view (100vh) would grow with each report. Style sheets of other hosts can't be
  // read: it is known by changing when the view does.
  var release = function () {
    var root = document.documentElement;
    var isResized = root.clientHeight !== view.height && window.innerWidth === view.width;
    view = { height: root.clientHeight, width: window.innerWidth };
    Array.from(document.querySelectorAll('body, body *')).filter(function (element) {
      var look = getComputedStyle(element);
      var before = leastHeights.get(element);
      leastHeights.set(element, look.minHeight);
      return isResized && before && before !== look.minHeight && look.position !== 'fixed';
    }).forEach(function (element) { element.style.setProperty('min-height', '0', 'important'); });
  };
  var measure = function () {
    var body = document.body;
    if (!body) return;
    if (${isFollowed}) release();
    var top = body.getBoundingClientRect().top + window.pageYOffset; // a first heading pushes the body down
    var bottom = parseFloat(getComputedStyle(body).marginBottom) || 0;
    var height = Math.ceil(top + Math.max(body.offsetHeight, body.scrollHeight) + bottom);
    if (height === last) return;
    last = height;
    report(height);
  };
  if (window.ResizeObserver && document.body) new ResizeObserver(measure).observe(document.body);
  document.addEventListener('load', measure, true);
  window.addEventListener('load', measure);
  window.addEventListener('resize', measure);
  measure();
})();`;
