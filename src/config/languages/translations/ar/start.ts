/** Shown when the app can’t start, so they are always there. */
export const start = {
  'fxAppBuildTime.appInitializationErrroHeading': 'تعذّر تشغيل التطبيق',
  'fxAppBuildTime.appInitializationErrroMessage':
    'حدث خطأ أثناء التحميل. تحقق من اتصالك وحاول مجددًا بعد قليل.',
  'fxAppBuildTime.appInitializationErrroTroubleshootMessage':
    'إذا استمرت المشكلة، فعادةً ما تفيد إعادة ضبط بيانات التطبيق.',
  'fxAppBuildTime.appInitializationErrroButtonText': 'إعادة ضبط بيانات التطبيق',
  'fxAppBuildTime.slowStartHeading': 'الموقع يتأخر في الرد',
  'fxAppBuildTime.slowStartMessage': 'ما زلنا ننتظر الرد. يمكنك الانتظار قليلًا أو المحاولة مرة أخرى.',
  'fxAppBuildTime.startNotFoundMessage':
    'الموقع لا يستجيب للتطبيق. على من يديره التأكد من تفعيل إضافة التطبيق والروابط الدائمة.',
  'fxAppBuildTime.startRefusedMessage':
    'الموقع لا يسمح للتطبيق بالدخول. يمكن لمن يديره تغيير ذلك في إعدادات الأمان.',
  'fxAppBuildTime.resetAppCacheTitle': 'إعادة ضبط بيانات التطبيق؟',
  'fxAppBuildTime.resetAppCacheMessage':
    'سيؤدي ذلك إلى تسجيل خروجك وحذف كل ما خزّنه التطبيق على هذا الجهاز. يبقى حسابك كما هو.',
  'fxAppBuildTime.resetAppCacheButton': 'إعادة ضبط بيانات التطبيق',
  'fxAppBuildTime.crashAlertCancelButton': 'إغلاق',
  'fxAppBuildTime.crashAlertTitle': 'حدث خطأ ما',
  'fxAppBuildTime.crashAlertText': 'واجه التطبيق مشكلة ويحتاج إلى إعادة التشغيل.',
  'fxAppBuildTime.crashAlertConfirmButton': 'إعادة التشغيل',
  'fxAppBuildTime.splashscreenServerError': 'لا يمكن الوصول إلى الموقع في الوقت الحالي.',
  'fxAppBuildTime.noOfflineContent': 'لا يوجد محتوى محفوظ على جهازك. اتصل بالإنترنت.',
  'fxAppBuildTime.yes': 'نعم',
  'fxAppBuildTime.No': 'لا',
};
