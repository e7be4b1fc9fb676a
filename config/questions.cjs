/** What the phone shows when it asks the member. Apple's strings files take no quotation marks in them. */
const questions = {
  en: {
    camera: 'Take photos and videos for your posts and your profile, and scan codes.',
    microphone: 'Record the sound of your videos.',
    photos: 'Choose photos and videos for your posts and your profile.',
    savePhotos: 'Keep photos and videos from the community.',
    faceId: 'Unlock the app with your face.',
  },
  de: {
    camera: 'Damit nimmst du Fotos und Videos für deine Beiträge und dein Profil auf und scannst Codes.',
    microphone: 'Damit haben deine Videos Ton.',
    photos: 'Damit wählst du Fotos und Videos für deine Beiträge und dein Profil aus.',
    savePhotos: 'Damit speicherst du Fotos und Videos aus der Community.',
    faceId: 'Damit entsperrst du die App mit deinem Gesicht.',
  },
  fr: {
    camera:
      'Pour prendre des photos et des vidéos pour vos publications et votre profil, et scanner des codes.',
    microphone: 'Pour enregistrer le son de vos vidéos.',
    photos: 'Pour choisir des photos et des vidéos pour vos publications et votre profil.',
    savePhotos: 'Pour enregistrer des photos et des vidéos de la communauté.',
    faceId: 'Pour déverrouiller l’app avec votre visage.',
  },
  ar: {
    camera: 'لالتقاط الصور ومقاطع الفيديو لمنشوراتك وملفك الشخصي، ومسح الرموز.',
    microphone: 'لتسجيل الصوت في مقاطع الفيديو.',
    photos: 'لاختيار الصور ومقاطع الفيديو لمنشوراتك وملفك الشخصي.',
    savePhotos: 'لحفظ الصور ومقاطع الفيديو من المجتمع.',
    faceId: 'لفتح قفل التطبيق بوجهك.',
  },
};

/** The languages of the build as phones name them: what the site calls "pt_br" is "pt-BR" there. */
const languagesOf = record =>
  Intl.getCanonicalLocales(
    Object.values(record.supported_languages ?? { en: { code: 'en' } }).map(({ code }) =>
      code.split(/[-_]/).slice(0, 2).join('-'),
    ),
  );

const keys = {
  camera: 'NSCameraUsageDescription',
  microphone: 'NSMicrophoneUsageDescription',
  photos: 'NSPhotoLibraryUsageDescription',
  savePhotos: 'NSPhotoLibraryAddUsageDescription',
  faceId: 'NSFaceIDUsageDescription',
};

/** For iPhones, which ask in the phone's own language. Android asks with words of its own. */
function translatedQuestions(record) {
  const known = languagesOf(record).filter(language => questions[language.split('-')[0]]);
  return Object.fromEntries(
    known.map(language => {
      const texts = questions[language.split('-')[0]];
      return [
        language,
        { ios: Object.fromEntries(Object.entries(keys).map(([name, key]) => [key, texts[name]])) },
      ];
    }),
  );
}

module.exports = { questions: questions.en, languagesOf, translatedQuestions };
