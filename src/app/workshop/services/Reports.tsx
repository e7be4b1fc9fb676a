/*
 * Lists every entry of reports with the last thing it told, each row holding its own subscription
 * and state.
 */
import { useEffect, useState } from 'react';
import { Text } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { Card } from './Card';
import { reports } from './reports';
import { resultText } from './resultText';

function Report({ name }: { name: string }) {
  const { global } = useTheme();
  const [last, setLast] = useState<unknown>('nothing yet');
  // The unsubscribe function becomes the effect's cleanup, so listening ends on unmount or with
  // another name.
  useEffect(() => reports[name]?.(report => setLast(report)), [name]);
  return <Text style={global.textMeta}>{`${name}: ${resultText(last)}`}</Text>;
}

export const Reports = () => (
  <Card title="Reports">
    {Object.keys(reports).map(name => (
      <Report key={name} name={name} />
    ))}
  </Card>
);
