/** What the site says in the languages beside English that it has. */
const words: Record<string, readonly [german: string, arabic: string, french: string]> = {
  Home: ['Start', 'الرئيسية', 'Accueil'],
  Activity: ['Neues', 'النشاط', 'Activité'],
  Groups: ['Gruppen', 'المجموعات', 'Groupes'],
  Messages: ['Nachrichten', 'الرسائل', 'Messages'],
  More: ['Mehr', 'المزيد', 'Plus'],
  Notifications: ['Mitteilungen', 'الإشعارات', 'Notifications'],
  Community: ['Gemeinschaft', 'المجتمع', 'Communauté'],
  Members: ['Mitglieder', 'الأعضاء', 'Membres'],
  Discussions: ['Diskussionen', 'النقاشات', 'Discussions'],
  Photos: ['Fotos', 'الصور', 'Photos'],
  Videos: ['Videos', 'الفيديوهات', 'Vidéos'],
  Documents: ['Dokumente', 'المستندات', 'Documents'],
  'All Talks': ['Alle Gespräche', 'كل المحادثات', 'Toutes les discussions'],
  'Learn and Read': ['Lernen und Lesen', 'تعلّم واقرأ', 'Apprendre et lire'],
  Courses: ['Kurse', 'الدورات', 'Cours'],
  'Course Categories': ['Kursbereiche', 'تصنيفات الدورات', 'Catégories de cours'],
  'My Library': ['Meine Kurse', 'مكتبتي', 'Ma bibliothèque'],
  Certificates: ['Zertifikate', 'الشهادات', 'Certificats'],
  News: ['Aktuelles', 'الأخبار', 'Actualités'],
  Bookmarks: ['Lesezeichen', 'المحفوظات', 'Favoris'],
  You: ['Du', 'أنت', 'Vous'],
  Profile: ['Profil', 'الملف الشخصي', 'Profil'],
  Badges: ['Abzeichen', 'الأوسمة', 'Badges'],
  Memberships: ['Mitgliedschaften', 'العضويات', 'Adhésions'],
  Settings: ['Einstellungen', 'الإعدادات', 'Réglages'],
  'Building Blocks': ['Bausteine', 'المكوّنات', 'Éléments'],
  'Members’ Corner': ['Nur für Mitglieder', 'ركن الأعضاء', 'Coin des membres'],
  'About the Harbour': ['Über den Hafen', 'عن الميناء', 'À propos du port'],
  'Tide Tables': ['Gezeiten', 'جداول المد والجزر', 'Horaires des marées'],
  'All Updates': ['Alle Beiträge', 'كل المنشورات', 'Toutes les publications'],
  Connections: ['Kontakte', 'جهات الاتصال', 'Contacts'],
  Likes: ['Gefällt mir', 'الإعجابات', 'J’aime'],
  Mentions: ['Erwähnungen', 'الإشارات', 'Mentions'],
  Following: ['Gefolgt', 'المتابَعون', 'Abonnements'],
  Public: ['Öffentlich', 'عام', 'Public'],
  'All Members': ['Alle Mitglieder', 'كل الأعضاء', 'Tous les membres'],
  'My Connections': ['Meine Kontakte', 'جهات اتصالي', 'Mes contacts'],
  'Only Me': ['Nur ich', 'أنا فقط', 'Moi uniquement'],
  Email: ['E-Mail', 'البريد الإلكتروني', 'E-mail'],
  'Confirm Email': ['E-Mail wiederholen', 'تأكيد البريد الإلكتروني', 'Confirmer l’e-mail'],
  Password: ['Passwort', 'كلمة المرور', 'Mot de passe'],
  'Confirm Password': ['Passwort wiederholen', 'تأكيد كلمة المرور', 'Confirmer le mot de passe'],
  'First Name': ['Vorname', 'الاسم الأول', 'Prénom'],
  'Last Name': ['Nachname', 'اسم العائلة', 'Nom'],
  Nickname: ['Spitzname', 'الاسم المستعار', 'Surnom'],
  'Profile Type': ['Profilart', 'نوع الملف', 'Type de profil'],
  Birthday: ['Geburtstag', 'تاريخ الميلاد', 'Date de naissance'],
  'You are not allowed to do that.': [
    'Das darfst du nicht.',
    'لا يُسمح لك بذلك.',
    'Vous n’y êtes pas autorisé.',
  ],
  'You are not currently logged in.': [
    'Du bist nicht angemeldet.',
    'لم تسجّل الدخول.',
    'Vous n’êtes pas connecté.',
  ],
  'This is no longer here.': ['Das gibt es nicht mehr.', 'لم يعد هذا موجودًا.', 'Ceci n’est plus là.'],
  'Please write something first.': [
    'Bitte schreib zuerst etwas.',
    'الرجاء كتابة شيء أولًا.',
    'Écrivez d’abord quelque chose.',
  ],
  'This field is required.': ['Hier fehlt noch etwas.', 'هذا الحقل مطلوب.', 'Ce champ est obligatoire.'],
  'is required.': ['fehlt noch.', 'مطلوب.', ': à remplir.'], // behind a field’s name
  'Your account has been suspended.': [
    'Dein Konto ist gesperrt.',
    'تم إيقاف حسابك.',
    'Votre compte a été suspendu.',
  ],
};

/**
 * The order is the order of the columns in the table above, since a text is found by the position
 * of its language here: 'de' is 0, 'ar' is 1, 'fr' is 2. Swapping two entries would show Arabic to
 * French readers without any type error.
 */
const languages = ['de', 'ar', 'fr'] as const;
/**
 * English stands apart because it has no column: the keys of the table are the English texts. The
 * rest follows from the list, so a language added there widens this type too, but each entry also
 * needs a further translation in the same position.
 */
export type Language = 'en' | (typeof languages)[number];

/** From the app's language header: "de", "ar", "pt-br" … */
export const toLanguage = (header: string): Language => {
  // The first two letters decide, in either case: "pt-br" becomes "pt" and "DE-at" becomes "de".
  // An empty header gives an empty code.
  const code = header.slice(0, 2).toLowerCase();
  // `find` hands back the list's own entry, which has the narrow type that `code`, a mere string,
  // lacks. "pt" or an empty code finds nothing and ends as English.
  return languages.find(each => each === code) ?? 'en';
};

/**
 * The English text itself is the key and has to match to the letter, including the curved
 * apostrophe in 'Members’ Corner'. A text without an entry comes back unchanged, so rewording a
 * sentence where it is used, but not in the table, quietly turns it back into English.
 */
export function say(language: Language, english: string): string {
  // For 'en' the left side is false and for an unknown text it is undefined; `||` lets both fall
  // through to the English, while `??` would return the false. With 'ar' and 'Home' the index is
  // 1, which gives 'الرئيسية'.
  return (language !== 'en' && words[english]?.[languages.indexOf(language)]) || english;
}
