/**
 * Supplies HTML samples for the content renderers, and a function that draws a labelled SVG as a
 * data URI so that samples can show pictures without a network. Encoding the SVG matters twice: a
 * bare `#` would start a fragment, and a double quote would end the `src` attribute the result is
 * placed in. The label is inserted as it is, so `<` or `&` in it would break the XML. `viewBox`
 * sets the proportions, 12:5 for 1200 by 500. The sample names serve as captions, and the last
 * sample ends inside an attribute, so its reader must tolerate broken markup.
 */
export const picture = (width: number, height: number, text: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><rect width="100%" height="100%" fill="#6fa8c9"/><text x="50%" y="50%" text-anchor="middle" font-size="40" fill="#fff">${text}</text></svg>`,
  )}`;

/** Markup as sites send it, by what it shows. */
export const samples: Readonly<Record<string, string>> = {
  'A post':
    '<p>Thanks to <a class="bp-suggestions-mention" href="https://club.example/members/ben/" rel="nofollow">@ben</a> for the lift back from the island 🚤, and to everybody who <strong>stayed until the end</strong>.<br />\nPhotos are at <a href="https://club.example/photos/">club.example/photos</a>.</p>\n<p>See you on <em>Saturday</em>! <img class="emoji" alt="🎉" src="https://s.example/1f389.svg"></p>',
  Headings:
    '<h1>Eleven years</h1><h2>How it began</h2><h3>The bench</h3><h4>Two brushes</h4><h5>One colour</h5><h6>Many opinions</h6><p>And a paragraph below.</p>',
  Lists:
    '<ul><li>2015: one bench</li><li>2018: a roof, at last, after two winters of hammering in time with the choir<ul><li>first half: Tomás</li><li>second half: <strong>everybody else</strong></li></ul></li></ul><ol start="9"><li>Keep the door open.</li><li>Put the kettle on.</li></ol><ol type="a"><li>Say thank you.</li></ol>',
  Quote:
    '<blockquote><p>Greta told me later:</p><blockquote><p>“The colour was wrong, but the bench was right.”</p></blockquote></blockquote>',
  Table:
    '<table><caption>Ferries</caption><tbody><tr><th>Line</th><th>Weekdays</th><th>Sunday</th></tr><tr><td>Island</td><td>every 30 minutes</td><td>every hour</td></tr><tr><td>Lighthouse</td><td colspan="2">only when the flag is up</td></tr></tbody></table>',
  'Wide table':
    '<table><tr><th>Line</th><th>Monday to Thursday</th><th>Friday</th><th>Saturday</th><th>Sunday and holidays</th><th>Bicycles</th><th>Last boat</th></tr><tr><td>Island</td><td>every 30 minutes</td><td>every 20 minutes</td><td>every 20 minutes</td><td>every hour</td><td>up to twelve</td><td>23:40</td></tr></table>',
  Code: '<p>Type <code>tide --today</code> and read:</p><pre>high  06:12  3.9 m\nlow   12:31  0.8 m</pre>',
  Pictures: `<p>Before <img src="${picture(1200, 500, '1200 × 500')}" width="1200" height="500" alt="The harbour at dawn"> and after.</p><img src="${picture(160, 90, 'small')}" width="160" height="90" alt="A small boat">`,
  'Pictures in a line': `<p>Press <img src="${picture(40, 40, '+')}" width="20" height="20" alt="plus"> or <img class="wp-smiley" alt=":mrgreen:" src="${picture(40, 40, '☺')}"> to go on, and then read what comes after it.</p>`,
  'Folded away':
    '<details><summary>What to <b>bring</b></summary><p>Gloves, and something to drink.</p></details><details open>Open from the start, without a summary.</details>',
  'Right to left':
    '<table><tr><th>اليوم</th><th>الساعة</th></tr><tr><td>الأربعاء</td><td>19:00</td></tr></table><p dir="rtl">مساء الخير يا جيران! ستغني الجوقة يوم الأربعاء في الساعة السابعة في <strong>Boat Shed</strong>.</p><ul dir="rtl"><li>أكواب</li><li>كراسي</li></ul>',
  'Styles of its own':
    '<p style="text-align: center; color: #b3261e; font-size: 1.4em">Closed on Monday</p><hr><p style="background-color: #fff3cd; padding: 12px; border: 1px solid #ffe08a; border-radius: 8px; color: #5c4400">The pontoon is being <u>repaired</u>, <s>not</s> painted. H<sub>2</sub>O.</p>',
  Damaged: '<p>An unfinished <b>text & a <3 for it <script>alert(1)</script> <a href="https://club.ex',
};
