import { useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';
import { WebView as Kit, type WebViewProps as KitProps } from 'react-native-webview';

import type { WebFile, WebViewProps } from './types';

const fileAddress = /\/([^/?#]+\.(pdf|docx?|xlsx?|pptx?|csv|rtf|zip|epub|mp3|mp4))(?:[?#]|$)/i;

/** Android's web view fetches files by itself and tells nobody: they are known by the end of their address. */
function fileOf(url: string): WebFile | undefined {
  const [, filename, extension] = fileAddress.exec(url) ?? [];
  return filename && extension
    ? {
        downloadUrl: url,
        filename,
        extension: extension.toLowerCase(),
        canShowMIMEType: false,
        contentHeight: 0,
      }
    : undefined;
}

export function WebView(props: WebViewProps) {
  const {
    ref,
    onFileDownload,
    onShouldStartLoadWithRequest,
    onError,
    renderError,
    onScroll,
    originWhitelist,
  } = props;
  const kit = useRef<Kit>(null);
  useImperativeHandle(ref, () => ({
    injectJavaScript: script => kit.current?.injectJavaScript(script),
    reload: () => kit.current?.reload(),
    stopLoading: () => kit.current?.stopLoading(),
  }));
  const { source, keyboardSuggestions, allowsFullscreenVideo, ...rest } = props;
  return (
    <Kit
      {...(rest as KitProps)}
      ref={kit}
      source={source as KitProps['source']}
      originWhitelist={originWhitelist ? [...originWhitelist] : undefined}
      allowFileAccess={false}
      hideKeyboardAccessoryView={keyboardSuggestions === false}
      allowsFullscreenVideo={allowsFullscreenVideo}
      setSupportMultipleWindows
      onShouldStartLoadWithRequest={request => {
        const file = Platform.OS === 'android' ? fileOf(request.url) : undefined;
        if (file && onFileDownload) {
          onFileDownload(file);
          return false;
        }
        return onShouldStartLoadWithRequest?.(request) ?? true;
      }}
      onFileDownload={({ nativeEvent: { downloadUrl } }) =>
        onFileDownload?.(
          fileOf(downloadUrl) ?? {
            downloadUrl,
            filename: '',
            extension: '',
            canShowMIMEType: false,
            contentHeight: 0,
          },
        )
      }
      onError={({ nativeEvent }) =>
        onError?.({ code: nativeEvent.code, description: nativeEvent.description })
      }
      onHttpError={({ nativeEvent }) =>
        onError?.({ code: nativeEvent.statusCode, description: nativeEvent.description })
      }
      renderError={renderError ? (_domain, code) => renderError(code) : undefined}
      onScroll={onScroll as KitProps['onScroll']}
    />
  );
}

export const supportsFileUpload = async (): Promise<boolean> =>
  Platform.OS !== 'android' ||
  (Kit as unknown as { isFileUploadSupported(): Promise<boolean> }).isFileUploadSupported();
