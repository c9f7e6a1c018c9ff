import type { SupportedLocale } from './locales';

/** Two forms are enough for all supported languages. */
type Counted = readonly [one: string, several: string];

type RelativeTimeForms = {
  seconds: string;
  minute: Counted;
  hour: Counted;
  day: Counted;
  month: Counted;
  year: Counted;
};

type LanguageOf<L extends string> = L extends `${infer Language}_${string}` ? Language : never;
export type Language = LanguageOf<SupportedLocale>;

export const relativeTimeForms: Readonly<Record<Language, RelativeTimeForms>> = {
  bn: {
    seconds: 'কয়েক সেকেন্ড আগে',
    minute: ['এক মিনিট আগে', '{n} মিনিট আগে'],
    hour: ['এক ঘণ্টা আগে', '{n} ঘণ্টা আগে'],
    day: ['এক দিন আগে', '{n} দিন আগে'],
    month: ['এক মাস আগে', '{n} মাস আগে'],
    year: ['এক বছর আগে', '{n} বছর আগে'],
  },
  de: {
    seconds: 'vor ein paar Sekunden',
    minute: ['vor einer Minute', 'vor {n} Minuten'],
    hour: ['vor einer Stunde', 'vor {n} Stunden'],
    day: ['vor einem Tag', 'vor {n} Tagen'],
    month: ['vor einem Monat', 'vor {n} Monaten'],
    year: ['vor einem Jahr', 'vor {n} Jahren'],
  },
  en: {
    seconds: 'a few seconds ago',
    minute: ['a minute ago', '{n} minutes ago'],
    hour: ['an hour ago', '{n} hours ago'],
    day: ['a day ago', '{n} days ago'],
    month: ['a month ago', '{n} months ago'],
    year: ['a year ago', '{n} years ago'],
  },
  es: {
    seconds: 'hace unos segundos',
    minute: ['hace un minuto', 'hace {n} minutos'],
    hour: ['hace una hora', 'hace {n} horas'],
    day: ['hace un día', 'hace {n} días'],
    month: ['hace un mes', 'hace {n} meses'],
    year: ['hace un año', 'hace {n} años'],
  },
  fr: {
    seconds: 'il y a quelques secondes',
    minute: ['il y a une minute', 'il y a {n} minutes'],
    hour: ['il y a une heure', 'il y a {n} heures'],
    day: ['il y a un jour', 'il y a {n} jours'],
    month: ['il y a un mois', 'il y a {n} mois'],
    year: ['il y a un an', 'il y a {n} ans'],
  },
  hi: {
    seconds: 'कुछ सेकंड पहले',
    minute: ['एक मिनट पहले', '{n} मिनट पहले'],
    hour: ['एक घंटे पहले', '{n} घंटे पहले'],
    day: ['एक दिन पहले', '{n} दिन पहले'],
    month: ['एक महीने पहले', '{n} महीने पहले'],
    year: ['एक साल पहले', '{n} साल पहले'],
  },
  it: {
    seconds: 'qualche secondo fa',
    minute: ['un minuto fa', '{n} minuti fa'],
    hour: ["un'ora fa", '{n} ore fa'],
    day: ['un giorno fa', '{n} giorni fa'],
    month: ['un mese fa', '{n} mesi fa'],
    year: ['un anno fa', '{n} anni fa'],
  },
  ja: {
    seconds: '数秒前',
    minute: ['1分前', '{n}分前'],
    hour: ['1時間前', '{n}時間前'],
    day: ['1日前', '{n}日前'],
    month: ['1か月前', '{n}か月前'],
    year: ['1年前', '{n}年前'],
  },
  kn: {
    seconds: 'ಕೆಲವು ಸೆಕೆಂಡುಗಳ ಹಿಂದೆ',
    minute: ['ಒಂದು ನಿಮಿಷದ ಹಿಂದೆ', '{n} ನಿಮಿಷಗಳ ಹಿಂದೆ'],
    hour: ['ಒಂದು ಗಂಟೆಯ ಹಿಂದೆ', '{n} ಗಂಟೆಗಳ ಹಿಂದೆ'],
    day: ['ಒಂದು ದಿನದ ಹಿಂದೆ', '{n} ದಿನಗಳ ಹಿಂದೆ'],
    month: ['ಒಂದು ತಿಂಗಳ ಹಿಂದೆ', '{n} ತಿಂಗಳುಗಳ ಹಿಂದೆ'],
    year: ['ಒಂದು ವರ್ಷದ ಹಿಂದೆ', '{n} ವರ್ಷಗಳ ಹಿಂದೆ'],
  },
  ml: {
    seconds: 'ഏതാനും സെക്കൻഡ് മുമ്പ്',
    minute: ['ഒരു മിനിറ്റ് മുമ്പ്', '{n} മിനിറ്റ് മുമ്പ്'],
    hour: ['ഒരു മണിക്കൂർ മുമ്പ്', '{n} മണിക്കൂർ മുമ്പ്'],
    day: ['ഒരു ദിവസം മുമ്പ്', '{n} ദിവസം മുമ്പ്'],
    month: ['ഒരു മാസം മുമ്പ്', '{n} മാസം മുമ്പ്'],
    year: ['ഒരു വർഷം മുമ്പ്', '{n} വർഷം മുമ്പ്'],
  },
  mr: {
    seconds: 'काही सेकंदांपूर्वी',
    minute: ['एका मिनिटापूर्वी', '{n} मिनिटांपूर्वी'],
    hour: ['एका तासापूर्वी', '{n} तासांपूर्वी'],
    day: ['एका दिवसापूर्वी', '{n} दिवसांपूर्वी'],
    month: ['एका महिन्यापूर्वी', '{n} महिन्यांपूर्वी'],
    year: ['एका वर्षापूर्वी', '{n} वर्षांपूर्वी'],
  },
  ta: {
    seconds: 'சில விநாடிகளுக்கு முன்',
    minute: ['ஒரு நிமிடத்திற்கு முன்', '{n} நிமிடங்களுக்கு முன்'],
    hour: ['ஒரு மணிநேரத்திற்கு முன்', '{n} மணிநேரத்திற்கு முன்'],
    day: ['ஒரு நாளுக்கு முன்', '{n} நாட்களுக்கு முன்'],
    month: ['ஒரு மாதத்திற்கு முன்', '{n} மாதங்களுக்கு முன்'],
    year: ['ஓர் ஆண்டுக்கு முன்', '{n} ஆண்டுகளுக்கு முன்'],
  },
  te: {
    seconds: 'కొన్ని సెకన్ల క్రితం',
    minute: ['ఒక నిమిషం క్రితం', '{n} నిమిషాల క్రితం'],
    hour: ['ఒక గంట క్రితం', '{n} గంటల క్రితం'],
    day: ['ఒక రోజు క్రితం', '{n} రోజుల క్రితం'],
    month: ['ఒక నెల క్రితం', '{n} నెలల క్రితం'],
    year: ['ఒక సంవత్సరం క్రితం', '{n} సంవత్సరాల క్రితం'],
  },
};
