/*
 * Puts the texts of an introduction to the app on `window`, where a script can look them up by
 * language, then `content`, then the id of the text. The assignment runs as soon as this module is
 * loaded, so it has to come before anything that reads `introContent`. English comes from `texts`
 * and gains one more topic here, while Chinese, Polish and Russian are written out in full.
 */
import { english } from './texts';

// The ids are looked up as they are, so each must be spelled alike in every language. The numbers
// of headings and descriptions don't match: heading 001 has descriptions 1 and 2, so from then on
// a description is one ahead, as with heading 002 and description 3, or heading 006 and
// description 7. That last pair, on paying by code, is there in English and Chinese but not in
// Polish or Russian. In English it follows the spread, so it would win over entries of the same
// name in `english`.
window.introContent = {
  en: {
    content: {
      ...english,
      Hdr_lumoraintroscreen_200_006: 'Scan and pay',
      Txt_lumoraintroscreen_200_Desc_7: 'Point your phone at the code in the shop, check the amount, and go.',
    },
  },
  zh: {
    content: {
      Btn_Skip: '略過',
      title: '最新功能',
      Btn_getstarted: '立即開始',
      Btn_scrollDown: '向下滑動',
      Hdr_lumoraintroscreen_200_001: '很高興再見到您',
      Txt_lumoraintroscreen_200_Desc_1: '應用程式換上新面貌，常用功能觸手可及。',
      Txt_lumoraintroscreen_200_Desc_2: '看看有哪些新變化：',
      Hdr_lumoraintroscreen_200_002: '主頁上的最新結單',
      Txt_lumoraintroscreen_200_Desc_3: '新結單一到便會顯示，輕按一下即可開啟。',
      Hdr_lumoraintroscreen_200_003: '輕輕一掃，即刻找到',
      Txt_lumoraintroscreen_200_Desc_4: '左右滑動，查看交易、結單和個人資料。',
      Hdr_lumoraintroscreen_200_004: '專為您而設',
      Txt_lumoraintroscreen_200_Desc_5: '切合您理財習慣的產品和服務。',
      Hdr_lumoraintroscreen_200_005: '一按登出',
      Txt_lumoraintroscreen_200_Desc_6: '登出圖示就在主頁頂部，隨時安心離開。',
      Hdr_lumoraintroscreen_200_006: '掃碼付款',
      Txt_lumoraintroscreen_200_Desc_7: '用手機對準店內的二維碼，核對金額，即可付款。',
    },
  },
  pl: {
    content: {
      Btn_Skip: 'Pomiń',
      title: 'Co nowego',
      Btn_getstarted: 'Zaczynamy',
      Btn_scrollDown: 'Przewiń w dół',
      Hdr_lumoraintroscreen_200_001: 'Witaj ponownie',
      Txt_lumoraintroscreen_200_Desc_1:
        'Aplikacja ma nowy wygląd, a to, czego potrzebujesz najczęściej, jest bliżej.',
      Txt_lumoraintroscreen_200_Desc_2: 'Zobacz, co się zmieniło:',
      Hdr_lumoraintroscreen_200_002: 'Nowe wyciągi na pulpicie',
      Txt_lumoraintroscreen_200_Desc_3: 'Nowy wyciąg zobaczysz od razu. Otworzysz go jednym dotknięciem.',
      Hdr_lumoraintroscreen_200_003: 'Przesuń i znajdź',
      Txt_lumoraintroscreen_200_Desc_4: 'Od transakcji, przez wyciągi, aż do profilu.',
      Hdr_lumoraintroscreen_200_004: 'Dla Ciebie',
      Txt_lumoraintroscreen_200_Desc_5: 'Produkty i usługi dopasowane do tego, jak korzystasz z banku.',
      Hdr_lumoraintroscreen_200_005: 'Wyloguj się jednym dotknięciem',
      Txt_lumoraintroscreen_200_Desc_6: 'Ikona wylogowania jest u góry pulpitu, zawsze pod ręką.',
    },
  },
  ru: {
    content: {
      Btn_Skip: 'Пропустить',
      title: 'Что нового',
      Btn_getstarted: 'Начать',
      Btn_scrollDown: 'Прокрутите вниз',
      Hdr_lumoraintroscreen_200_001: 'Рады видеть вас снова',
      Txt_lumoraintroscreen_200_Desc_1:
        'Приложение выглядит по-новому, а самое нужное теперь всегда под рукой.',
      Txt_lumoraintroscreen_200_Desc_2: 'Посмотрите, что изменилось:',
      Hdr_lumoraintroscreen_200_002: 'Новые выписки на главном экране',
      Txt_lumoraintroscreen_200_Desc_3: 'Новая выписка появляется сразу. Откройте её одним касанием.',
      Hdr_lumoraintroscreen_200_003: 'Проведите пальцем и найдите',
      Txt_lumoraintroscreen_200_Desc_4: 'От операций к выпискам и дальше к профилю.',
      Hdr_lumoraintroscreen_200_004: 'Для вас',
      Txt_lumoraintroscreen_200_Desc_5: 'Продукты и услуги, которые подходят именно вам.',
      Hdr_lumoraintroscreen_200_005: 'Выход одним касанием',
      Txt_lumoraintroscreen_200_Desc_6: 'Значок выхода находится вверху главного экрана.',
    },
  },
};
