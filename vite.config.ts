import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";

/** The application page. The other bundles are in scripts/build.mjs. */
export default defineConfig({
  plugins: [react()],
  worker: { format: "es" },
  // The main process serves public/ from where it lies.
  build: { outDir: "dist/page", copyPublicDir: false, target: "es2023", reportCompressedSize: false },
});
