import type { PartialMessageTable } from './messageKeys';
import { arAE } from './strings/strings-ar-AE';
import { bnIN } from './strings/strings-bn-IN';
import { csCZ } from './strings/strings-cs-CZ';
import { daDK } from './strings/strings-da-DK';
import { deDE } from './strings/strings-de-DE';
import { en } from './strings/strings-en';
import { enAE } from './strings/strings-en-AE';
import { enAU } from './strings/strings-en-AU';
import { enCA } from './strings/strings-en-CA';
import { enGB } from './strings/strings-en-GB';
import { enIN } from './strings/strings-en-IN';
import { enNG } from './strings/strings-en-NG';
import { enSG } from './strings/strings-en-SG';
import { enUS } from './strings/strings-en-US';
import { enZA } from './strings/strings-en-ZA';
import { es } from './strings/strings-es';
import { esCL } from './strings/strings-es-CL';
import { esCO } from './strings/strings-es-CO';
import { esES } from './strings/strings-es-ES';
import { esMX } from './strings/strings-es-MX';
import { esUS } from './strings/strings-es-US';
import { faAF } from './strings/strings-fa-AF';
import { fr } from './strings/strings-fr';
import { frBE } from './strings/strings-fr-BE';
import { frCA } from './strings/strings-fr-CA';
import { frFR } from './strings/strings-fr-FR';
import { heIL } from './strings/strings-he-IL';
import { hiIN } from './strings/strings-hi-IN';
import { itIT } from './strings/strings-it-IT';
import { jaJP } from './strings/strings-ja-JP';
import { knIN } from './strings/strings-kn-IN';
import { koKR } from './strings/strings-ko-KR';
import { mlIN } from './strings/strings-ml-IN';
import { mrIN } from './strings/strings-mr-IN';
import { msMY } from './strings/strings-ms-MY';
import { nl } from './strings/strings-nl';
import { nlBE } from './strings/strings-nl-BE';
import { nlNL } from './strings/strings-nl-NL';
import { plPL } from './strings/strings-pl-PL';
import { psAF } from './strings/strings-ps-AF';
import { pt } from './strings/strings-pt';
import { ptBR } from './strings/strings-pt-BR';
import { ptPT } from './strings/strings-pt-PT';
import { svSE } from './strings/strings-sv-SE';
import { taIN } from './strings/strings-ta-IN';
import { teIN } from './strings/strings-te-IN';
import { trTR } from './strings/strings-tr-TR';
import { zh } from './strings/strings-zh';
import { zhCN } from './strings/strings-zh-CN';
import { zhTW } from './strings/strings-zh-TW';

/**
 * The message tables of languages and regions; a region's messages replace those of its language. Reference the tables
 * inside functions: phones load a module when its import is first used, so unused tables are never loaded.
 * `availableLocale` doesn't contain all of these languages yet.
 */
export const stringTables: Readonly<Record<string, () => PartialMessageTable>> = {
  'strings-ar-AE': () => arAE(),
  'strings-bn-IN': () => bnIN(),
  'strings-cs-CZ': () => csCZ(),
  'strings-da-DK': () => daDK(),
  'strings-de-DE': () => deDE(),
  'strings-en-AE': () => enAE(),
  'strings-en-AU': () => enAU(),
  'strings-en-CA': () => enCA(),
  'strings-en-GB': () => enGB(),
  'strings-en-IN': () => enIN(),
  'strings-en-NG': () => enNG(),
  'strings-en-SG': () => enSG(),
  'strings-en-US': () => enUS(),
  'strings-en-ZA': () => enZA(),
  'strings-en': () => en(),
  'strings-es-CL': () => esCL(),
  'strings-es-CO': () => esCO(),
  'strings-es-ES': () => esES(),
  'strings-es-MX': () => esMX(),
  'strings-es-US': () => esUS(),
  'strings-es': () => es(),
  'strings-fa-AF': () => faAF(),
  'strings-fr-BE': () => frBE(),
  'strings-fr-CA': () => frCA(),
  'strings-fr-FR': () => frFR(),
  'strings-fr': () => fr(),
  'strings-he-IL': () => heIL(),
  'strings-hi-IN': () => hiIN(),
  'strings-it-IT': () => itIT(),
  'strings-ja-JP': () => jaJP(),
  'strings-kn-IN': () => knIN(),
  'strings-ko-KR': () => koKR(),
  'strings-ml-IN': () => mlIN(),
  'strings-mr-IN': () => mrIN(),
  'strings-ms-MY': () => msMY(),
  'strings-nl-BE': () => nlBE(),
  'strings-nl-NL': () => nlNL(),
  'strings-nl': () => nl(),
  'strings-pl-PL': () => plPL(),
  'strings-ps-AF': () => psAF(),
  'strings-pt-BR': () => ptBR(),
  'strings-pt-PT': () => ptPT(),
  'strings-pt': () => pt(),
  'strings-sv-SE': () => svSE(),
  'strings-ta-IN': () => taIN(),
  'strings-te-IN': () => teIN(),
  'strings-tr-TR': () => trTR(),
  'strings-zh-CN': () => zhCN(),
  'strings-zh-TW': () => zhTW(),
  'strings-zh': () => zh(),
};
