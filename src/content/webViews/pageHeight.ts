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
    var style = getComputedStyle(body);
    var margins = (parseFloat(style.marginTop) || 0) + (parseFloat(style.marginBottom) || 0);
    var height = Math.ceil(Math.max(body.offsetHeight, body.scrollHeight) + margins);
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
