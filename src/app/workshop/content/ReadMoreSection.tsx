/*
 * Shows how long and short HTML texts are cut: a story behind a "read more" control, and two texts
 * whose line count is limited. ReadMore decides which HTML is visible and hands it to a function
 * that renders it, so shortening and rendering stay separate.
 */
import { t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { ReadMore } from '@/content/html/ReadMore';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useTheme } from '@/store/useTheme';

import { Section } from '../components/Section';

/**
 * The same paragraph four times, joined without a separator. Each copy contains a `strong`
 * element, so a cut may fall inside nested tags and must still leave usable HTML.
 */
const story = Array.from(
  { length: 4 },
  () =>
    '<p>When I moved here, the harbour was a place where people parked. <strong>Then Tomás knocked</strong> on my door with a paintbrush in each hand.</p>',
).join('');

/**
 * The first RichHtmlText mixes an entity with a bare `<3`, which is text and not a tag, and leaves
 * the number of lines to the component's default. The second has real markup with a link and sets
 * the limit to 2.
 */
export function ReadMoreSection() {
  // Kept whole as well as unpacked, because `tagsStyles` is read from it inside the render
  // function.
  const theme = useTheme();
  const { global, colors } = theme;
  return (
    <Section title="Long and short texts">
      <ReadMore content={story} size={160} t={t} global={global} colors={colors}>
        {html => <CustomHTML source={{ html }} baseStyle={global.text} tagsStyles={theme.tagsStyles} />}
      </ReadMore>
      <RichHtmlText
        richText="Tea &amp; cake <3 in one line that is longer than any phone is wide, and then some more of it, and a little more"
        style={global.text}
        colors={colors}
      />
      <RichHtmlText
        richText='<p>A <a href="https://club.example">link</a> in two lines at most, however long the text becomes and however many words its author puts into it, one after the other, until nobody reads on any more.</p>'
        numberOfLines={2}
        style={global.text}
        colors={colors}
      />
    </Section>
  );
}
