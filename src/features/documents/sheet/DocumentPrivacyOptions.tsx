/*
 * Offers the privacy choices for a document, asking the site for them when the picker is first
 * shown without any.
 */
import { type ComponentProps, useEffect, useRef } from 'react';

import { isEmptyObject } from '@/common/records';
import { PrivacyOptions } from '@/kits/posts/components/header/PrivacyOptions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { documentsDetailsRequest } from '../data/documentActions';
import { getPrivacyOptions } from '../data/siteDocuments';
import { getPrivacyIcon } from '../privacyIcons';

type Props = Omit<ComponentProps<typeof PrivacyOptions>, 'options' | 'getIcon'>;

/** Who may see a document or a folder. Until the site tells what it offers, these are the choices of posts. */
export function DocumentPrivacyOptions(props: Props) {
  const dispatch = useAppDispatch();
  const options = useAppSelector(getPrivacyOptions);
  // Limits the request to one for each mounted picker. Without the flag, closing and reopening
  // while the options are still empty would ask again.
  const isAsked = useRef(false);
  const isUnknown = isEmptyObject(options);
  const isMissing = props.visible && isUnknown;
  useEffect(() => {
    if (!isMissing || isAsked.current) return;
    isAsked.current = true;
    dispatch(documentsDetailsRequest());
  }, [dispatch, isMissing]);
  return <PrivacyOptions {...props} options={isUnknown ? undefined : options} getIcon={getPrivacyIcon} />;
}
