/** Simple drawings of groceries, about 60 units high. The origin is the middle of the lower edge. */
export const groceries = {
  milk: `
    <path d="M-19-42l7-13h24l7 13V0h-38z" fill="#eaf2f9" />
    <path d="M-12-55h24v-5h-24z" fill="#3c7fd6" />
    <path d="M-19-42l7-13h24l7 13z" fill="#cfe3f3" />
    <path d="M-19-30h38v18h-38z" fill="#3c7fd6" />
    <path d="M7-55l5 0 7 13V0H7z" fill="#183b55" fill-opacity=".1" />`,
  eggs: `
    <g fill="#f3dcc0"><ellipse cx="-21" cy="-20" rx="10" ry="14" /><ellipse cy="-20" rx="10" ry="14" />
      <ellipse cx="21" cy="-20" rx="10" ry="14" /></g>
    <path d="M-36-19h72l-6 19h-60z" fill="#b9a58c" />
    <path d="M-36-19h72l-1.5 5h-69z" fill="#cdb99f" />`,
  apple: `
    <path d="M0-37c-5-5-21-5-21 13C-21-9-10 0-5 0c2 0 3-1 5-1s3 1 5 1c5 0 16-9 16-24 0-18-16-18-21-13z" fill="#d8675b" />
    <path d="M0-36c0-6 2-10 6-13" fill="none" stroke="#7a5a43" stroke-width="3" stroke-linecap="round" />
    <path d="M3-43c3-8 11-10 17-8-2 7-10 11-17 8z" fill="#6fa870" />`,
  bread: `
    <path d="M-32-27c0-11 12-15 32-15s32 4 32 15c0 5-3 8-6 9V-4a4 4 0 0 1-4 4h-44a4 4 0 0 1-4-4v-14c-3-1-6-4-6-9z" fill="#c98a4b" />
    <path d="M-14-36l-5 10M2-37l-5 10M18-36l-5 10" stroke="#f2d3a0" stroke-width="4" stroke-linecap="round" />`,
  mango: `
    <path d="M-20-14C-20-32-6-44 8-42c14 2 18 16 12 27C14-4 2 0-6 0c-8 0-14-5-14-14z" fill="#f0b04f" />
    <path d="M-20-14C-20-32-6-44 8-42-4-34-10-16-4 0c-9 1-16-5-16-14z" fill="#e88f4a" />
    <path d="M8-42c2-8 10-11 17-9-2 7-9 11-17 9z" fill="#6fa870" />`,
  banana: `
    <path d="M-28-30c4 14 18 21 36 18 9-2 16-7 19-13 5 3 5 8 1 14C20-1 6 2-8-1c-15-3-25-13-26-26z" fill="#f2cf5b" />
    <path d="M27-25l1-8 5 1-1 10z" fill="#9a7b3c" />`,
  riceBall: `
    <path d="M-6-44c3-5 9-5 12 0l20 33c3 5 0 11-6 11h-40c-6 0-9-6-6-11z" fill="#e3e9e4" />
    <path d="M-12-20h24V0h-24z" fill="#2f4a43" />`,
  yoghurt: `
    <path d="M-20-38h40L15 0h-30z" fill="#f4f6f7" />
    <path d="M-18.5-26h37L15.5-8h-31z" fill="#8fbb7c" />
    <rect x="-23" y="-43" width="46" height="7" rx="2" fill="#cfd8da" />`,
  oil: `
    <path d="M-5-58h10v12c0 5 8 8 8 18V-4a4 4 0 0 1-4 4H-9a4 4 0 0 1-4-4v-24c0-10 8-13 8-18z" fill="#c9b04a" />
    <path d="M-6-62h12v7H-6z" fill="#5c6b35" />
    <path d="M-13-27h26v16h-26z" fill="#f5f0da" />`,
  buns: `
    <path d="M-30-14c0-13 10-20 30-20s30 7 30 20z" fill="#d79a55" />
    <path d="M-30-12h60v4h-60z" fill="#f2d3a0" />
    <path d="M-30-8h60c0 6-4 8-9 8h-42c-5 0-9-2-9-8z" fill="#c98a4b" />
    <path d="M-10-26h1M2-29h1M13-25h1" stroke="#f5e3bf" stroke-width="3" stroke-linecap="round" />`,
  cheese: `
    <path d="M-30-14L22-38c6 4 8 12 8 22v2z" fill="#f7d35e" />
    <path d="M-30-14h60V0h-60z" fill="#e9b93d" />
    <g fill="#d29f2a"><circle cx="-12" cy="-7" r="3" /><circle cx="12" cy="-5" r="2.4" /></g>`,
  coffee: `
    <path d="M-18-50h36l3 50h-42z" fill="#6b4a3a" />
    <path d="M-18-50h36v-6h-36z" fill="#553a2d" />
    <path d="M-13-34h26v18h-26z" fill="#f1e2c6" />
    <ellipse cy="-25" rx="5" ry="7" fill="#6b4a3a" />
    <path d="M0-31c-2 4 2 8 0 12" fill="none" stroke="#f1e2c6" stroke-width="1.5" />`,
  tomatoes: `
    <g fill="#d8574b"><circle cx="-16" cy="-13" r="13" /><circle cx="14" cy="-13" r="13" /><circle cy="-30" r="13" /></g>
    <path d="M-22-24l6 3 6-3-3 5h-6zM8-24l6 3 6-3-3 5h-6zM-6-41l6 3 6-3-3 5h-6z" fill="#6fa870" />`,
  pasta: `
    <rect x="-17" y="-58" width="34" height="58" rx="2" fill="#3f7f9a" />
    <path d="M-11-46h22v30h-22z" fill="#f5dd9a" />
    <path d="M-7-46v30M-2-46v30M3-46v30M8-46v30" stroke="#dcb85e" stroke-width="1.5" />`,
  dishSoap: `
    <path d="M-14-38c0-5 5-7 9-8v-5H5v5c4 1 9 3 9 8V-4a4 4 0 0 1-4 4h-20a4 4 0 0 1-4-4z" fill="#7fc3c9" />
    <path d="M-6-57H6v6H-6z" fill="#f4f6f7" />
    <path d="M-2-62h11v3H2v3h-4z" fill="#cfd8da" />
    <path d="M-14-32h28v18h-28z" fill="#f4f6f7" />
    <g fill="#7fc3c9"><circle cx="-4" cy="-21" r="4" /><circle cx="4" cy="-25" r="2.5" /><circle cx="5" cy="-19" r="1.6" /></g>`,
  flour: `
    <path d="M-19-46h38l2 46h-42z" fill="#ece3d3" />
    <path d="M-19-54h38v8h-38z" fill="#d9cbb3" />
    <path d="M-20-33h40l.6 19h-41.2z" fill="#c98a4b" />
    <path d="M0-17v-11M0-21c-5 0-7-2-7-5 5 0 7 2 7 5s2-5 7-5c0 3-2 5-7 5z" fill="#f2d3a0" stroke="#f2d3a0" stroke-width="1.5" />`,
  juice: `
    <path d="M-6-56H6v9c0 5 9 7 9 16v27a4 4 0 0 1-4 4h-22a4 4 0 0 1-4-4v-27c0-9 9-11 9-16z" fill="#f0a63f" />
    <path d="M-7-62H7v7H-7z" fill="#5b9a6b" />
    <path d="M-15-30h30v18h-30z" fill="#fbf1dc" />
    <circle cy="-21" r="6" fill="#f0a63f" />`,
  steak: `
    <path d="M-31-16c0-15 15-23 33-22 17 1 30 9 29 22C30-4 18 0 5-1-4-2-9-4-17-3c-8 1-14-5-14-13z" fill="#f2d9cf" />
    <path d="M-26-17c0-11 13-17 28-16 14 1 25 7 24 17-1 9-11 12-21 11C-4-6-9-8-16-7c-6 0-10-4-10-10z" fill="#c9584d" />
    <path d="M-15-18c5-5 11-6 17-5M2-13c6-3 11-2 15 0" fill="none" stroke="#f2d9cf" stroke-width="2.5" stroke-linecap="round" />`,
  ribs: `
    <path d="M-30-33c8-6 52-6 60 0 3 8 3 17 0 25-8 5-52 5-60 0-3-8-3-17 0-25z" fill="#9c4a33" />
    <path d="M-20-40v40M-7-42v42M7-42v42M20-40v40" stroke="#f2e3cf" stroke-width="5" stroke-linecap="round" />
    <path d="M-30-26c10-4 50-4 60 0v11c-10 4-50 4-60 0z" fill="#b45a3d" />
    <path d="M-22-21c6-2 12-2 17-2M4-18c6 0 11 0 16 1" fill="none" stroke="#d98a62" stroke-width="2.5" stroke-linecap="round" />`,
  ham: `
    <path d="M-31-18c0-12 13-18 30-18s32 6 32 18S17 0-1 0s-30-6-30-18z" fill="#f2d9cf" />
    <path d="M-26-19c0-9 11-13 25-13s27 5 27 13-13 14-27 14-25-5-25-14z" fill="#e89a94" />
    <ellipse cx="9" cy="-20" rx="7" ry="4.5" fill="#f2d9cf" />
    <path d="M-18-16c4 4 9 6 15 6M-12-25c4-2 8-3 12-3" fill="none" stroke="#f4bdb7" stroke-width="2.5" stroke-linecap="round" />`,
  sauce: `
    <path d="M-11-40c0-4 5-5 7-9h8c2 4 7 5 7 9V-4a4 4 0 0 1-4 4H-7a4 4 0 0 1-4-4z" fill="#a8402f" />
    <path d="M-3-60h6l3 11H-6z" fill="#f4f6f7" />
    <path d="M-11-32h22v17h-22z" fill="#f5e7c8" />
    <path d="M-5-23.5h10" stroke="#a8402f" stroke-width="4" stroke-linecap="round" />`,
  crisps: `
    <path d="M-20-56h40c-3 9-3 47 0 56h-40c3-9 3-47 0-56z" fill="#e0a93a" />
    <path d="M-20-56h40l-1 5h-38zM-19-5h38l1 5h-40z" fill="#c48e27" />
    <ellipse cy="-28" rx="13" ry="9" fill="#f7e3a6" />
    <path d="M-7-28c4-4 10-4 14 0" fill="none" stroke="#dcb85e" stroke-width="2" stroke-linecap="round" />`,
  cereal: `
    <rect x="-20" y="-58" width="33" height="58" rx="1.5" fill="#d8675b" />
    <path d="M13-58l7 4V-3l-7 3z" fill="#b8503f" />
    <path d="M-15-25h23c0 9-5 13-11.5 13S-15-16-15-25z" fill="#f4f6f7" />
    <g fill="#f2cf5b"><circle cx="-10" cy="-27" r="3" /><circle cx="-3.5" cy="-29" r="3" /><circle cx="3" cy="-27" r="3" /></g>
    <path d="M-13-48H6" stroke="#f5e3bf" stroke-width="5" stroke-linecap="round" />`,
  iceCream: `
    <path d="M-26-30h52L21 0h-42z" fill="#9fc3d9" />
    <path d="M-25-22h50l-2 12h-46z" fill="#f4f6f7" />
    <g fill="#f6d5d8"><circle cx="-13" cy="-36" r="11" /><circle cx="13" cy="-36" r="11" /></g>
    <circle cy="-44" r="12" fill="#f7e9c9" />
    <rect x="-29" y="-34" width="58" height="6" rx="2" fill="#7ba9c4" />`,
  tin: `
    <path d="M-18-44h36V-4c0 6-36 6-36 0z" fill="#cfd8da" />
    <ellipse cy="-44" rx="18" ry="4.5" fill="#e7edef" />
    <path d="M-18-35c6 4 30 4 36 0v25c-6 4-30 4-36 0z" fill="#3f7f9a" />
    <g fill="#e58f4e"><ellipse cx="-6" cy="-20" rx="5" ry="3.5" /><ellipse cx="5" cy="-23" rx="5" ry="3.5" /><ellipse cx="4" cy="-15" rx="5" ry="3.5" /></g>`,
  spinach: `
    <path d="M0-2C-5-16-25-22-23-42-7-40 0-24 0-2z" fill="#5f9e62" />
    <path d="M0-2C5-16 25-22 23-42 7-40 0-24 0-2z" fill="#6fa870" />
    <path d="M0-2c-12-18-11-40 0-54C11-42 12-20 0-2z" fill="#7fb56b" />
    <path d="M0-2v-42" stroke="#4d8451" stroke-width="1.5" />`,
  saladBowl: `
    <g fill="#f2dc92"><circle cx="-15" cy="-27" r="9" /><circle cx="1" cy="-31" r="10" /><circle cx="16" cy="-27" r="9" /></g>
    <path d="M-20-32c3-4 8-4 11-1-3 4-8 4-11 1zM6-38c4-3 8-2 10 2-4 2-8 1-10-2z" fill="#6fa870" />
    <path d="M-30-26h60C29-9 20 0 8 0H-8c-12 0-21-9-22-26z" fill="#5d8fa6" />
    <path d="M-30-26h60l-.5 5h-59z" fill="#7ba9bd" />`,
  burger: `
    <path d="M-29-29c0-13 10-21 29-21s29 8 29 21z" fill="#d79a55" />
    <path d="M-32-24c5 5 9-2 14 2s9-4 14 0 9 3 14-1 9 4 14-1l8-1v-5h-64z" fill="#7fb56b" />
    <path d="M-30-20h60v6c0 3-60 3-60 0z" fill="#7a4a36" />
    <path d="M-29-11h58v3c0 6-4 8-9 8h-40c-5 0-9-2-9-8z" fill="#c98a4b" />
    <path d="M-11-41h1M2-44h1M14-40h1" stroke="#f5e3bf" stroke-width="3" stroke-linecap="round" />`,
  hotDog: `
    <path d="M-32-21c0-10 14-13 32-13s32 3 32 13-8 12-12 12h-40c-4 0-12-2-12-12z" fill="#d79a55" />
    <rect x="-36" y="-28" width="72" height="13" rx="6.5" fill="#b8503f" />
    <path d="M-27-23l7 4 8-5 8 5 8-5 8 5 8-5 7 4" fill="none" stroke="#f2cf5b" stroke-width="3" stroke-linejoin="round" stroke-linecap="round" />
    <path d="M-32-16h64c0 11-6 16-14 16h-36c-8 0-14-5-14-16z" fill="#c98a4b" />`,
  corn: `
    <path d="M-9-10c-4-18-2-48 9-48S13-28 9-10z" fill="#f2cf5b" />
    <path d="M-4-12c-2-16-1-34 1-44M4-12c2-16 1-34-1-44M-9-22H9M-10-32h20M-9-42H9" fill="none" stroke="#dcb03c" stroke-width="1.5" />
    <path d="M0 0c-12-2-20-14-19-34C-10-28-2-14 0 0zM0 0c12-2 20-14 19-34C10-28 2-14 0 0z" fill="#6fa870" />`,
  watermelon: `
    <path d="M-33-34h66C33-13 19 0 0 0s-33-13-33-34z" fill="#5b9a6b" />
    <path d="M-29-34h58C29-15 17-4 0-4s-29-11-29-30z" fill="#e3efd3" />
    <path d="M-26-34h52C26-17 15-8 0-8s-26-9-26-26z" fill="#dd5f5a" />
    <path d="M-13-26v1M0-27v1M13-26v1M-6-17v1M7-17v1" stroke="#3b2f2f" stroke-width="3" stroke-linecap="round" />`,
  sausages: `
    <g fill="none" stroke-width="12" stroke-linecap="round">
      <path d="M-24-27c12 8 36 8 48 0" stroke="#c4714f" /><path d="M-24-12c12 8 36 8 48 0" stroke="#b05f40" /></g>
    <path d="M-17-26c8 3 14 4 20 4M-17-11c8 3 14 4 20 4" fill="none" stroke="#e0a184" stroke-width="2" stroke-linecap="round" />`,
  beer: `
    <path d="M13-38h8c6 0 9 4 9 10v6c0 7-4 10-9 10h-8v-6h7c3 0 4-2 4-5v-4c0-3-1-5-4-5h-7z" fill="#cfd8da" />
    <path d="M-20-42h34V-4a4 4 0 0 1-4 4h-26a4 4 0 0 1-4-4z" fill="#e6a93c" />
    <path d="M-11-32v24M-3-32v24M5-32v24" stroke="#f5cf7c" stroke-width="3" stroke-linecap="round" />
    <path d="M-20-38c-7-3-5-13 3-12 1-8 12-9 15-3 5-5 13-2 13 4 7 1 7 10 1 11z" fill="#f7f3e6" />`,
  soda: `
    <path d="M-13-54h26l4 6V-5l-4 5h-26l-4-5v-43z" fill="#cfd8da" />
    <path d="M-17-47h34v41h-34z" fill="#3c7fd6" />
    <path d="M-17-22c10-14 22 4 34-12v13c-12 14-24-2-34 11z" fill="#f4f6f7" />`,
  macaroni: `
    <path d="M-25-24c2-10 48-10 50 0z" fill="#fbd88a" />
    <g fill="none" stroke="#f2b544" stroke-width="7"><path d="M-22-24c0-9 12-9 12 0M-6-28c0-9 13-9 13 0M10-24c0-9 12-9 12 0" /></g>
    <path d="M-30-26h60C29-9 20 0 8 0H-8c-12 0-21-9-22-26z" fill="#b8503f" />
    <path d="M-30-26h60l-.5 5h-59z" fill="#d8675b" />`,
} as const;

export type Grocery = keyof typeof groceries;

export const drawAt = (grocery: Grocery, x: number, y: number, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${groceries[grocery]}</g>`;
