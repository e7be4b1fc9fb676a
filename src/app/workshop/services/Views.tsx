/*
 * Puts the visual platform controls on cards, one card for each group, so that they can be seen
 * and tried by hand. Each card keeps its own state and shares none with the others. What a control
 * reports goes into that state and is shown as text below it, and the CallRow buttons drive what
 * needs a command from outside, such as a pager or web view through its ref.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { Blur, DatePicker, Gradient, Pager, Slider, WheelPicker } from '@/platform/controls';
import type { PagerHandle } from '@/platform/controls/types';
import { Picture } from '@/platform/pictures';
import { PullToRefresh } from '@/platform/refresh';
import { WebView } from '@/platform/webView';
import type { WebSource, WebViewHandle } from '@/platform/webView/types';
import { useTheme } from '@/store/useTheme';

import { CallRow } from './CallRow';
import { Card } from './Card';
import { badge, photo, terms } from './samples';

const sunset = ['#ff7a59', '#7a3cff'];

/**
 * One photo in three ways, plain, round with a request header, and blurred while fitted whole into
 * its box, then a badge tinted in the primary colour.
 */
function PictureViews() {
  const { colors } = useTheme();
  return (
    <Card title="Picture">
      <View style={styles.row}>
        <Picture source={{ uri: photo }} style={styles.picture} accessibilityLabel="Plain" />
        <Picture source={{ uri: photo, headers: { accessToken: 'x' } }} style={styles.round} />
        <Picture source={{ uri: photo }} blurRadius={6} resizeMode="contain" style={styles.picture} />
        <Picture source={{ uri: badge }} tintColor={colors.primaryColor} style={styles.picture} />
      </View>
    </Card>
  );
}

/**
 * The blur needs something behind it, so picture and blur fill the same box, the blur drawn later
 * and thus on top.
 */
function Grounds() {
  const { global } = useTheme();
  return (
    <Card title="Blur, Gradient">
      <View style={styles.row}>
        <Gradient colors={sunset} angle={90} style={styles.picture} />
        <Gradient colors={sunset} radius={1} style={styles.picture} />
        <View style={styles.picture}>
          <Picture source={{ uri: photo }} style={StyleSheet.absoluteFill} />
          <Blur kind="light" amount={40} fallbackColor="#fcfcfccc" style={StyleSheet.absoluteFill}>
            <Text style={global.textMeta}>Blur</Text>
          </Blur>
        </View>
      </View>
    </Card>
  );
}

/**
 * Positions count from 0: the text adds 1, and the button labelled with 3 asks for position 2. The
 * text follows onPageSelected alone, so it shows what the pager reported and not what was asked
 * for.
 */
function Pages() {
  const { global } = useTheme();
  const pager = useRef<PagerHandle>(null);
  const [page, setPage] = useState(0);
  return (
    <Card title="Pager">
      <Pager
        ref={pager}
        peek={24}
        style={styles.pager}
        onPageSelected={({ nativeEvent }) => setPage(nativeEvent.position)}
      >
        {['One', 'Two', 'Three'].map(name => (
          <Gradient key={name} colors={sunset} style={styles.page}>
            <Text style={global.title}>{name}</Text>
          </Gradient>
        ))}
      </Pager>
      <Text style={global.textMeta}>{`Page ${page + 1}`}</Text>
      <CallRow label="setPage 3" call={() => pager.current?.setPage(2)} />
    </Card>
  );
}

/**
 * Values are the labels in lower case, and the wheel's state holds a value, so its start 'black'
 * has to match one of these.
 */
const tea = ['Green', 'Black', 'Mint'].map(label => ({ label, value: label.toLowerCase() }));

function Fields() {
  const { global, colors } = useTheme();
  const [value, setValue] = useState(30);
  // Months count from 0, so 4 is May. Both date pickers edit this one value: the inline one its
  // time, the other its day.
  const [date, setDate] = useState(new Date(2026, 4, 17));
  // The second picker exists only while this is true; mounting it is what opens it.
  const [isOpen, setOpen] = useState(false);
  const [kind, setKind] = useState('black');
  return (
    <Card title="Slider, DatePicker, WheelPicker">
      <Slider
        value={value}
        maximum={100}
        trackColor={colors.primaryColor}
        accessibilityLabel="Volume"
        onChange={setValue}
      />
      <WheelPicker items={tea} value={kind} onChange={setKind} accessibilityLabel="Tea" />
      <DatePicker inline mode="time" value={date} onChange={next => next && setDate(next)} />
      <CallRow label="Choose a date" call={() => setOpen(true)} />
      {isOpen ? (
        <DatePicker
          mode="date"
          value={date}
          onChange={next => {
            // Closes before looking at the answer, so the picker also goes away when nothing was
            // chosen. The date then stays as it was.
            setOpen(false);
            if (next) setDate(next);
          }}
        />
      ) : null}
      <Text style={global.textMeta}>{`${Math.round(value)}, ${kind}, ${date.toLocaleString()}`}</Text>
    </Card>
  );
}

function Refreshing() {
  const { global } = useTheme();
  const [isBusy, setBusy] = useState(false);
  const [count, setCount] = useState(0);
  // Pretends to load for 800 ms. The busy flag has to be set at once and cleared at the end,
  // because the control shows its spinner by that flag. The count is raised from its previous
  // value, as the closure may hold an older one.
  const refresh = () => {
    setBusy(true);
    setTimeout(() => {
      setBusy(false);
      setCount(before => before + 1);
    }, 800);
  };
  return (
    <Card title="PullToRefresh">
      <ScrollView
        nestedScrollEnabled
        style={styles.list}
        refreshControl={<PullToRefresh refreshing={isBusy} onRefresh={refresh} />}
      >
        {Array.from({ length: 12 }, (_, at) => (
          <Text key={at} style={[global.text, styles.line]}>
            {at === 0 ? `Refreshed ${count} times` : `Row ${at}`}
          </Text>
        ))}
      </ScrollView>
    </Card>
  );
}

/**
 * Has one element for each way a page can reach the app: links of several kinds, a form, and a
 * button that posts a message. The form's relative action resolves against the baseUrl given in
 * WebPage, and the wide margin puts the anchor's target out of view at first.
 */
const page = `<title>Tea</title>
  <body style="font-family:sans-serif">
  <p><a href="https://example.org/inside">A link</a>, <a href="https://example.org" target="_blank">a new window</a>,
  <a href="mailto:tea@example.org">mail</a>, <a href="#end">an anchor</a></p>
  <form action="/search"><input name="q" value="tea"><button>Send</button></form>
  <button onclick="ReactNativeWebView.postMessage('from the page')">Tell the app</button>
  <p style="margin-top:300px" id="end">The end</p>`;

function WebPage() {
  const { global } = useTheme();
  const view = useRef<WebViewHandle>(null);
  // Messages, new windows and load requests all write here, so only the latest of them shows.
  const [heard, setHeard] = useState('nothing yet');
  const [source, setSource] = useState<WebSource>({ html: page, baseUrl: 'https://example.org/' });
  return (
    <Card title="WebView">
      <WebView
        ref={view}
        source={source}
        style={styles.web}
        injectedJavaScript="ReactNativeWebView.postMessage('height ' + document.body.scrollHeight)"
        onMessage={({ nativeEvent }) => setHeard(nativeEvent.data)}
        onOpenWindow={({ nativeEvent }) => setHeard(`window ${nativeEvent.targetUrl}`)}
        onShouldStartLoadWithRequest={({ url }) => {
          setHeard(`asked for ${url}`);
          // The built-in page is a source with html and no uri, so its requests are refused and
          // merely named in the text. Once the button has set terms, which has a uri, requests are
          // let through.
          return 'uri' in source;
        }}
      />
      <Text style={global.textMeta}>{heard}</Text>
      <CallRow label="Page of the site" call={() => setSource(terms)} />
      <CallRow
        label="injectJavaScript"
        call={() => view.current?.injectJavaScript("document.body.style.background = '#ffe9c7'")}
      />
    </Card>
  );
}

export const Views = () => (
  <>
    <PictureViews />
    <Grounds />
    <Pages />
    <Fields />
    <Refreshing />
    <WebPage />
  </>
);

/**
 * The overflow setting clips what fills a picture box, so the blur and the photo under it get the
 * rounded corners too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  picture: { width: 64, height: 64, borderRadius: 8, overflow: 'hidden' },
  round: { width: 64, height: 64, borderRadius: 32 },
  pager: { height: 90 },
  page: { flex: 1, marginHorizontal: 4, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  list: { height: 180 },
  line: { paddingVertical: 10 },
  web: { height: 200 },
});
