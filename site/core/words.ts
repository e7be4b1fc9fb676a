/** What the site says in the languages beside English that it has. */
const words: Record<string, readonly [german: string, arabic: string]> = {
  Home: ['Start', 'الرئيسية'],
  Activity: ['Neues', 'النشاط'],
  Groups: ['Gruppen', 'المجموعات'],
  Messages: ['Nachrichten', 'الرسائل'],
  More: ['Mehr', 'المزيد'],
  Notifications: ['Mitteilungen', 'الإشعارات'],
  Community: ['Gemeinschaft', 'المجتمع'],
  Members: ['Mitglieder', 'الأعضاء'],
  Discussions: ['Diskussionen', 'النقاشات'],
  Photos: ['Fotos', 'الصور'],
  Videos: ['Videos', 'الفيديوهات'],
  Documents: ['Dokumente', 'المستندات'],
  'All Talks': ['Alle Gespräche', 'كل المحادثات'],
  'Learn and Read': ['Lernen und Lesen', 'تعلّم واقرأ'],
  Courses: ['Kurse', 'الدورات'],
  'Course Categories': ['Kursbereiche', 'تصنيفات الدورات'],
  'My Library': ['Meine Kurse', 'مكتبتي'],
  Certificates: ['Zertifikate', 'الشهادات'],
  News: ['Aktuelles', 'الأخبار'],
  Bookmarks: ['Lesezeichen', 'المحفوظات'],
  You: ['Du', 'أنت'],
  Profile: ['Profil', 'الملف الشخصي'],
  Badges: ['Abzeichen', 'الأوسمة'],
  Memberships: ['Mitgliedschaften', 'العضويات'],
  Settings: ['Einstellungen', 'الإعدادات'],
  'Building Blocks': ['Bausteine', 'المكوّنات'],
  'Members’ Corner': ['Nur für Mitglieder', 'ركن الأعضاء'],
  'About the Harbour': ['Über den Hafen', 'عن الميناء'],
  'Tide Tables': ['Gezeiten', 'جداول المد والجزر'],
  'All Updates': ['Alle Beiträge', 'كل المنشورات'],
  Connections: ['Kontakte', 'جهات الاتصال'],
  Likes: ['Gefällt mir', 'الإعجابات'],
  Mentions: ['Erwähnungen', 'الإشارات'],
  Following: ['Gefolgt', 'المتابَعون'],
  Public: ['Öffentlich', 'عام'],
  'All Members': ['Alle Mitglieder', 'كل الأعضاء'],
  'My Connections': ['Meine Kontakte', 'جهات اتصالي'],
  'Only Me': ['Nur ich', 'أنا فقط'],
  Email: ['E-Mail', 'البريد الإلكتروني'],
  'Confirm Email': ['E-Mail wiederholen', 'تأكيد البريد الإلكتروني'],
  Password: ['Passwort', 'كلمة المرور'],
  'Confirm Password': ['Passwort wiederholen', 'تأكيد كلمة المرور'],
  'First Name': ['Vorname', 'الاسم الأول'],
  'Last Name': ['Nachname', 'اسم العائلة'],
  Nickname: ['Spitzname', 'الاسم المستعار'],
  'Profile Type': ['Profilart', 'نوع الملف'],
  Birthday: ['Geburtstag', 'تاريخ الميلاد'],
  'You are not allowed to do that.': ['Das darfst du nicht.', 'لا يُسمح لك بذلك.'],
  'You are not currently logged in.': ['Du bist nicht angemeldet.', 'لم تسجّل الدخول.'],
  'This is no longer here.': ['Das gibt es nicht mehr.', 'لم يعد هذا موجودًا.'],
  'Please write something first.': ['Bitte schreib zuerst etwas.', 'الرجاء كتابة شيء أولًا.'],
  'Your account has been suspended.': ['Dein Konto ist gesperrt.', 'تم إيقاف حسابك.'],
};

export type Language = 'en' | 'de' | 'ar';

/** From the app's language header: "de", "ar", "pt-br" … */
export const toLanguage = (header: string): Language => {
  const code = header.slice(0, 2).toLowerCase();
  return code === 'de' || code === 'ar' ? code : 'en';
};

export function say(language: Language, english: string): string {
  const found = language === 'en' ? undefined : words[english];
  return found?.[language === 'de' ? 0 : 1] ?? english;
}
