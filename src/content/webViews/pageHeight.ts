/**
 * A script that calls `report` with the height of the page's content, in its pixels, at the start and at every
 * change.
 */
export const watchHeight = (report: string): string => `
(function () {
  var report = ${report};
  var last = 0;
  var measure = function () {
    var body = document.body;
    if (!body) return;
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
